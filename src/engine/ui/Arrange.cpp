#include "engine/ui/Arrange.h"

namespace {
std::shared_ptr<Node> groupOf(const Nodes& nodes, Size size) {
    auto group = Node::create(size);
    group->setAnchor(Anchor::Center);
    group->setCascadeOpacity(true);
    for (const auto& node : nodes) group->addChild(node);
    return group;
}

Nodes present(Nodes nodes) {
    std::erase(nodes, nullptr);
    return nodes;
}

void centreAt(Node& node, Vec2 place) { node.setPosition(node.position() + place - node.boundingBox().center()); }

// The x of the middle of a node this wide, in a column `breadth` wide.
float alignedX(Align align, float width, float breadth) {
    if (align == Align::Left) return width / 2;
    return align == Align::Right ? breadth - width / 2 : breadth / 2;
}
} // namespace

std::shared_ptr<Node> row(const Nodes& nodes, float gap) {
    const Nodes shown = present(nodes);
    return groupOf(shown, lineUp(shown, Direction::Horizontal, gap));
}

std::shared_ptr<Node> column(const Nodes& nodes, float gap, Align align) {
    const Nodes shown = present(nodes);
    return groupOf(shown, lineUp(shown, Direction::Vertical, gap, 0, align));
}

std::shared_ptr<Node> grid(const Nodes& nodes, size_t columns, float gap) {
    const Nodes shown = present(nodes);
    Size cell;
    for (const auto& node : shown) {
        const Rect box = node->boundingBox();
        cell = {std::max(cell.width, box.width), std::max(cell.height, box.height)};
    }
    const size_t rows = (shown.size() + columns - 1) / columns;
    const Size pitch{cell.width + gap, cell.height + gap};
    const Size whole{std::min(columns, shown.size()) * pitch.width - gap, rows * pitch.height - gap};
    for (size_t i = 0; i < shown.size(); ++i)
        centreAt(*shown[i], {i % columns * pitch.width + cell.width / 2,
                             whole.height - i / columns * pitch.height - cell.height / 2});
    return groupOf(shown, shown.empty() ? Size{} : whole);
}

Size lineUp(const Nodes& nodes, Direction direction, float gap, float breadth, Align align) {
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
        const auto [extent, across] = extentOf(*node);
        const float middle = along + extent / 2;
        centreAt(*node, vertical ? Vec2{alignedX(align, across, breadth), length - middle} : Vec2{middle, breadth / 2});
        along += extent + gap;
    }
    return vertical ? Size{breadth, length} : Size{length, breadth};
}

Placement pinTo(const Rect& area, Vec2 corner, Vec2 inset, std::string_view name) {
    const Vec2 inwards{corner.x == 1 ? -1 : 1, corner.y == 1 ? -1 : 1};
    const Vec2 edge = area.origin() + area.size().at(corner);
    return {.at = edge + Vec2{inset.x * inwards.x, inset.y * inwards.y}, .anchor = corner, .name = name};
}

Placement pinTo(const Node& parent, Vec2 corner, Vec2 inset, std::string_view name) {
    return pinTo(Rect{{}, parent.size()}, corner, inset, name);
}

void scaleToFit(Node& node, Size room) {
    const Size size = node.size();
    if (size.width > 0 && size.height > 0) node.setScale(std::min(room.width / size.width, room.height / size.height));
}

void scaleToCover(Node& node, Size area) {
    const Size size = node.size();
    if (size.width > 0 && size.height > 0) node.setScale(std::max(area.width / size.width, area.height / size.height));
}
