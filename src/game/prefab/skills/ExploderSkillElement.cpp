#include "game/prefab/skills/ExploderSkillElement.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"

void ExploderSkillElement::AddElementCompoent(component::Element& elementC) {
    SkillElement::AddElementCompoent(elementC);
    _launcherC = &_AddLauncher();
    // This attack strikes even though its monster is already dead by then.
    if (auto* windUpC = GetComponent<component::DelayArray>()) windUpC->callFunc = [this] { _OnLauncher(); };
}

bool ExploderSkillElement::_OnPlay() {
    BrawlerData& monster = _Monster();
    EventManager::dispatchEvent(GameBrawlerSuicide{.userId = monster.Id()});
    monster.PushTempState(AllStateIndex::SuicideStart);
    if (BrawlerBaseModel* skin = _Skin(); skin && !_Skill().animate.empty()) {
        skin->SetOpacity(255);
        _Play(_Skill().animate, [skin = Weak(skin)] {
            if (!skin) return;
            skin->SetOpacity(0);
            skin->SetupPose();
        });
    }
    monster.SetHp(0);
    _WindUp();
    return true;
}

void ExploderSkillElement::_OnLauncher() {
    _Fire(*_launcherC, 0);
    AddComponent<component::Delay>(_FuseTime(), [this] { _OnFinish(); });
}

void ExploderSkillElement::_OnFinish() { _Monster().PushTempState(AllStateIndex::SuicideEnd); }

float ExploderSkillElement::_FuseTime() const {
    constexpr float BlastTime = 0.1f;
    const std::optional<float> fuse = _BulletDelay(*_launcherC);
    return fuse ? *fuse + BlastTime : 0;
}
