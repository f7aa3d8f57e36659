// The base of what floats over a brawler's head. It fades when the brawler blinks or changes rooms, and is hidden while
// a monster is being born, while an enemy is disguised, and once the brawler dies.
#pragma once

#include "game/esc/BaseElement.h"

class OverheadElement : public BaseElement {
public:
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;

protected:
    using BaseElement::BaseElement;

    // Adds the children, whose origin is over the head.
    virtual void _Build() = 0;
    // `pos` is the height of the head in the catalog.
    void _PlaceAt(float pos);
    // The percentage for a bar's fill, high enough to be visible as long as anything is left. 0 without a maximum.
    static float _Percent(int value, int max);

private:
    void AddElementCompoent(component::Element& elementC) final;
};
