#include "game/ui/battle/controls/BattlePropsCD.h"

#include "app/ui/JoystickCDTimer.h"
#include "game/ui/battle/controls/SlotParts.h"

std::shared_ptr<BattlePropsCD> BattlePropsCD::Create() { return std::make_shared<BattlePropsCD>(); }

BattlePropsCD::BattlePropsCD() {
    _timer = addChild(SlotParts::coolDown());
    _timer->ScaleTimer(1.1f);
}

void BattlePropsCD::SetData(const BattlePropsModule::Prop& prop) {
    _watch = {};
    _timer->Clean();
    if (!prop) return;
    _timer->SetCD(prop->Cd());
    _timer->SetLeftCD(prop->CdTimer());
    // At the full time a new cool-down has begun, perhaps before the last one was over.
    _watch = prop->cdTimer.bind([this, full = static_cast<int>(std::ceil(prop->Cd()))](int seconds) {
        if (seconds > 0 && seconds < full) return;
        _timer->Clean();
        if (seconds > 0) _timer->Run();
    });
}
