// The looping picture on a brawler who is wind-swept, burning, frozen, electrified or caught in a cobweb.
#pragma once

#include "game/esc/BaseElement.h"

class StatusBuffEffect : public BaseElement {
public:
    enum BuffId { Cyclone = 700009, Firing, Frozen, ElectricCurrent, Cobweb = 700016 };

    StatusBuffEffect() : StatusBuffEffect("StatusBuffEffect") {}

    void _OnFinish() override;

protected:
    using BaseElement::BaseElement;

    virtual void _OnPlay();

private:
    void AddElementCompoent(component::Element& elementC) final;
};

// Stars that rise around a brawler. No buff has them at present, so they bring their own sheet.
class FashionBuffEffect : public StatusBuffEffect {
public:
    FashionBuffEffect();

private:
    void _OnPlay() override;
};
