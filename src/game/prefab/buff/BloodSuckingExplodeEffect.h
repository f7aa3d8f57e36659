// The burst over a brawler whenever one of the brawler's life-steal orbs arrives. The bat gun adds this element.
#pragma once

#include "game/esc/BaseElement.h"

class BloodSuckingExplodeEffect : public BaseElement {
public:
    BloodSuckingExplodeEffect() : BaseElement("BloodSuckingExplodeEffect") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExplode();
};
