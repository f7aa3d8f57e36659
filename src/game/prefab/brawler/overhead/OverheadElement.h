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
    // `pos` is the catalogue's height of the head.
    void _PlaceAt(float pos);
    // Of a bar's fill, which is seen as long as anything is left. 0 without a maximum.
    static float _Percent(int value, int max);

private:
    void AddElementCompoent(component::Element& elementC) final;
};
