// The base of what hides a battle player in grass and in houses: it fades everything that the player wears.
#pragma once

#include "game/esc/BaseElement.h"

class HidingEffect : public BaseElement {
protected:
    using BaseElement::BaseElement;

    void AddElementCompoent(component::Element& elementC) override;
    void _FadeTo(float share, bool animated);
    bool _Has(AllStateIndex state) const;
};
