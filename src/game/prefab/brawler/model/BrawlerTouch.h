// The tap area over another player on the hub. A tap opens that player's menu beside the figure.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerTouch : public BaseElement {
public:
    BrawlerTouch() : BaseElement("BrawlerTouch") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OpenMenu() const;
};
