#include "game/prefab/skills/DeerPunchingSkill.h"

#include "game/prefab/brawler/data/BrawlerData.h"

void DeerPunchingSkill::AddElementCompoent(component::Element& elementC) { elementC.stateUpdate = true; }

// The skin itself doesn't turn during an attack.
void DeerPunchingSkill::OnUpdate(float /*tick*/, float /*dt*/) {
    if (_Monster().IsDead() || !_Monster().HasState(AllStateIndex::ReleaseAbilities)) return;
    _Face(Owner().Get<component::Move>()->rad, {});
}

// The buff releases the charge, not the server's order.
void DeerPunchingSkill::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::ReleaseAbilities && enable && !_Monster().IsDead()) _OnPlay();
}

bool DeerPunchingSkill::_OnPlay() {
    Owner().Get<component::Move>()->Disable();
    _Play("attack1_1", [this] {
        Owner().Get<component::Move>()->Enable();
        if (_Monster().HasState(AllStateIndex::ReleaseAbilities)) _PlayLoop("attack1_2");
    });
    return true;
}
