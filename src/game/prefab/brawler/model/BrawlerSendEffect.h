// The flash in which a player leaves a room and arrives in the next. Each flash ends the opposite state.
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
