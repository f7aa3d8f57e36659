#include "game/prefab/brawler/overhead/BattleBrawlerHelpArea.h"

#include "engine/Actions.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/body/Body.h"

namespace {
constexpr int AreaFadeTag = 1, RetryTag = 2;
constexpr float RetryDelay = 2;
constexpr float BattleRescueTime = 5;
} // namespace

void BattleBrawlerHelpArea::AddElementCompoent(component::Element& elementC) { elementC.stateUpdate = true; }

void BattleBrawlerHelpArea::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dying && enable) {
        if (_area) return;
        _AddArea("battle");
        SetOpacity(_opacity);
    } else if (state == AllStateIndex::Dying || (state == AllStateIndex::Dead && enable)) {
        _isRescuing = false;
        _RemoveArea();
    } else if (state == AllStateIndex::InTreatment && _area) {
        _ShowTreatment(enable, BattleRescueTime);
    }
}

void BattleBrawlerHelpArea::SetOpacity(int opacity) {
    _opacity = opacity;
    if (_area) _area->setOpacity(opacity);
    _SetBodyEnable(opacity != 0);
}

void BattleBrawlerHelpArea::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    _opacity = opacity;
    if (_area) _area->runAction(Actions::fadeTo(duration, opacity), AreaFadeTag);
    _SetBodyEnable(opacity != 0);
}

void BattleBrawlerHelpArea::StopFadeTo() {
    if (_area) _area->stopActionByTag(AreaFadeTag);
}

void BattleBrawlerHelpArea::_OnContactArea(BodyDefined::CollisionTypes type, ::Entity& rescuer) {
    const auto* rescuerC = rescuer.Get<component::Brawler>();
    const auto* states = rescuer.Get<component::StateSender>();
    if (!rescuerC || rescuerC->userId <= 0 || rescuerC->userId == heroId()) return;
    if (states && (states->HasState(AllStateIndex::Dead) || states->HasState(AllStateIndex::Dying))) return;
    if (type != BodyDefined::CollisionTypes::Begin) return _StopSalvage();
    _isRescuing = true;
    BattleGameModule::Current()->Brawlers().SalvageStart(heroId());
    // The request may be lost with the link, or come before the server knows where the rescuer stands.
    const auto retry = [this] {
        const auto* states = Owner().Get<component::StateSender>();
        if (_isRescuing && states && !states->HasState(AllStateIndex::InTreatment))
            BattleGameModule::Current()->Brawlers().SalvageStart(heroId());
    };
    _area->stopActionByTag(RetryTag);
    _area->runAction(Actions::forever(Actions::sequence({Actions::delay(RetryDelay), Actions::call(retry)})), RetryTag);
}

// A disabled body doesn't notice when the rescuer leaves.
void BattleBrawlerHelpArea::_SetBodyEnable(bool isEnabled) {
    if (!_areaBody) return;
    if (isEnabled) return _areaBody->Enable();
    _StopSalvage();
    _areaBody->Disable();
}

void BattleBrawlerHelpArea::_StopSalvage() {
    if (std::exchange(_isRescuing, false)) BattleGameModule::Current()->Brawlers().SalvageStop(heroId());
}

int64_t BattleBrawlerHelpArea::heroId() const { return Owner().Get<component::Brawler>()->userId; }
