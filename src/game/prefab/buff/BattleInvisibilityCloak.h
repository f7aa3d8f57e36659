// The invisibility cloak: enemies lose sight of the player, who is half transparent to teammates. While the state
// Invisibility is set, all other fades of the player have to end at the cloak's opacity.
#pragma once

#include "game/esc/BaseElement.h"

class BattleInvisibilityCloak : public BaseElement {
public:
    static constexpr int BuffId = 700114;

    // How much this client sees of a cloaked player, from 0 to 1.
    static float ClarityOf(const ::Entity& brawler);

    BattleInvisibilityCloak() : BaseElement("BattleInvisibilityCloak") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _Log(std::string_view what) const;
};
