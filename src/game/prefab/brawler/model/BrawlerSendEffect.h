// The flash when a player leaves a room, and when the player arrives in the next one. Each flash clears the state of
// the other when it ends.
#pragma once

#include "game/esc/BaseElement.h"

struct Animation;

class BrawlerSendEffect : public BaseElement {
public:
    // Seconds in which the skin, the bar and the name fade with it.
    static constexpr float FadeDuration = 0.15f;

    BrawlerSendEffect() : BaseElement("BrawlerSendEffect") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _Play(const Animation& frames, AllStateIndex endedState);
};
