#include "game/prefab/buff/BattleBuffEffect.h"

#include "game/esc/G_SlotUtility.h"
#include "game/prefab/buff/BuffEffects.h"

void BattleBuffEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    BuffEffects::FinishWith(elementC.data, *this);
    setCascadeOpacity(true);
    setOpacity(elementC.slot->opacity);
    _OnPlay();
}

void BattleBuffEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dead && enable) setVisible(false);
}

void BattleBuffEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }
