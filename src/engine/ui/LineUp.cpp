#include "engine/ui/LineUp.h"

Size lineUp(const std::vector<std::shared_ptr<Node>>& nodes, Direction direction, float gap, float breadth) {
    const bool vertical = direction == Direction::Vertical;
    // Width along the line, height across it.
    const auto extentOf = [&](const Node& node) {
        const Rect box = node.boundingBox();
        return vertical ? Size{box.height, box.width} : box.size();
    };
    float length = nodes.empty() ? 0 : -gap;
    float broadest = 0;
    for (const auto& node : nodes) {
        length += extentOf(*node).width + gap;
        broadest = std::max(broadest, extentOf(*node).height);
    }
    if (breadth <= 0) breadth = broadest;

    float along = 0;
    for (const auto& node : nodes) {
        const float middle = along + extentOf(*node).width / 2;
        const Vec2 centre = vertical ? Vec2{breadth / 2, length - middle} : Vec2{middle, breadth / 2};
        node->setPosition(node->position() + centre - node->boundingBox().center());
        along += extentOf(*node).width + gap;
    }
    return vertical ? Size{breadth, length} : Size{length, breadth};
}
