// A damage number as an element: it adds the number to the map and leaves the slot again.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerSubHpEffect : public BaseElement {
public:
    static constexpr int EffectId = 1; // of element::InjuredEffect

    BrawlerSubHpEffect() : BaseElement("BrawlerSubHpEffect") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnFinish() override;
};
