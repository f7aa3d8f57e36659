// Short pictures of a hit that are attached to the brawler and move along.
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

// The picture on a player who is struck by the lightning of a blink.
class FlashLightedEffect : public BaseElement {
public:
    FlashLightedEffect() : BaseElement("FlashLightedEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
