// The short pictures of a hit on the brawler itself, with whom they move.
#pragma once

#include "game/esc/BaseElement.h"

// The blast of wind, fire, ice or electricity.
class PropExplosionEffect : public BaseElement {
public:
    PropExplosionEffect() : BaseElement("PropExplosionEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};

// Struck by the lightning of a blink.
class FlashLightedEffect : public BaseElement {
public:
    FlashLightedEffect() : BaseElement("FlashLightedEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
