// Swings the pan for as long as it is held. The pan stays in the hand until the attack stick is touched, or not at all
// if that is held meanwhile.
#pragma once

#include "engine/Node.h"
#include "game/esc/Ref.h"

namespace component {
struct AutoAttack;
}

class SaucepanButton : public Node {
public:
    static std::shared_ptr<SaucepanButton> Create();

    SaucepanButton();

    // Back to the gun, if the last press took the pan in hand.
    void PutAway();

private:
    void _OnPress();
    void _OnRelease();
    void _StopSwing();
    // No release will come.
    void onExit() override { _StopSwing(); }

    bool _clicked = false;
    ActionId _tail = ActionId::None;
    Ref<component::AutoAttack> _swing; // of the pan that the last press took in hand
};
