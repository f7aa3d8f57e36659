// The base of what floats over a dungeon brawler's head. It fades with the brawler between rooms, and is hidden while
// a monster is being born and once the brawler dies.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerData;

class OverheadElement : public BaseElement {
public:
    void OnUpdateState(AllStateIndex state, bool enable) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;

protected:
    using BaseElement::BaseElement;

    // Adds the children, whose origin is over the head.
    virtual void _Build(BrawlerData& brawler) = 0;
    // `pos` is the catalogue's height of the head.
    void _PlaceAt(float pos);

private:
    void AddElementCompoent(component::Element& elementC) final;
};
