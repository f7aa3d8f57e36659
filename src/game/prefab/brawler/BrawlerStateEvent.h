// Tells the event bus, and so the controls, of every change in the local brawler's states.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerStateEvent : public BaseElement {
public:
    BrawlerStateEvent() : BaseElement("BrawlerStateEvent") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
