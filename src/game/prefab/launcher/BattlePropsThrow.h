// Throws the prop that a battle brawler's UseProp names, whenever the brawler's state Throw is set.
#pragma once

#include "game/esc/BaseElement.h"

class BattlePropsThrow : public BaseElement {
public:
    BattlePropsThrow() : BaseElement("BattlePropsThrow") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

protected:
    void AddElementCompoent(component::Element& elementC) override;

private:
    void ForgetLastThrow();
    void Throw(int launcherId, Vec2 target);
};
