// The base of the pictures that a battle's buffs put on a player. They fade with the player, are hidden at the death,
// and end with the buff.
#pragma once

#include "game/esc/BaseElement.h"

class BattleBuffEffect : public BaseElement {
public:
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void StopFadeTo() override { stopAllActions(); }
    void _OnFinish() override;

protected:
    using BaseElement::BaseElement;

    void AddElementCompoent(component::Element& elementC) final;
    virtual void _OnPlay() = 0;
};
