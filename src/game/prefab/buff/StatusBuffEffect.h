// The looping picture on a brawler who is wind-swept, burning, frozen, electrified or caught in a cobweb.
#pragma once

#include "game/esc/BaseElement.h"

class StatusBuffEffect : public BaseElement {
public:
    enum BuffId { Cyclone = 700009, Firing, Frozen, ElectricCurrent, Cobweb = 700016 };

    StatusBuffEffect() : BaseElement("StatusBuffEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
