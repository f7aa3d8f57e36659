// An arrow over a hero that shows the way to the tutorial dungeon's exit door.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerGuideArrow : public BaseElement {
public:
    BrawlerGuideArrow() : BaseElement("BrawlerGuideArrow") {}
    void OnUpdate(float, float) override { _UpdateRad(); }

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _UpdateRad();

    std::shared_ptr<Node> _arrow; // null if there was no door yet
    Vec2 _target;
};
