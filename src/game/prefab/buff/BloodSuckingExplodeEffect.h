// The burst over a brawler whenever one of his life-steal orbs arrives. The bat gun brings it along.
#pragma once

#include "game/esc/BaseElement.h"

class BloodSuckingExplodeEffect : public BaseElement {
public:
    BloodSuckingExplodeEffect() : BaseElement("BloodSuckingExplodeEffect") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExplode();
};
