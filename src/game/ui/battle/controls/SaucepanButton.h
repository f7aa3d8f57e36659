// Swings the pan for as long as the button is held. Then the pan stays in the hand until the player touches the attack
// stick; if the stick is held already, the gun comes back at once.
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
