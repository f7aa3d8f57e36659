// Layout by relation: a screen says which node stands beside, above or at the edge of which other, and these functions
// find the coordinates.
//
//     panel->addChild(column({label(name, Style::Title), row(tiles, 10)}, 14, Align::Left),
//                     pinTo(*panel, Anchor::Left, {36, 0}));
#pragma once

#include "engine/text/Label.h"

using Nodes = std::vector<std::shared_ptr<Node>>;

enum class Direction { Vertical, Horizontal };

// --- Groups: nodes that hold the given ones, `gap` apart, and are as large as these need. They pass their opacity on.
// A null node is left out. Places are computed once: a label that grows later doesn't push its neighbors.

std::shared_ptr<Node> row(const Nodes& nodes, float gap = 0);
std::shared_ptr<Node> column(const Nodes& nodes, float gap = 0, Align align = Align::Center);
// Row by row from the top, in cells as large as the largest node.
std::shared_ptr<Node> grid(const Nodes& nodes, size_t columns, float gap = 0);

// Places the nodes' boxes one after the other, from the left or from the top, with `gap` between them. Across the line
// they are centered, or aligned within a column. Returns the size of the box that they fill from (0, 0). It is
// `breadth` across or, if that is 0, as broad as the broadest node.
Size lineUp(const Nodes& nodes, Direction direction, float gap, float breadth = 0, Align align = Align::Center);

// --- Placements, for `addChild`.

// At a corner, the middle of an edge, or the center. `inset` leads away from the edges, and from a middle to the right
// and up.
Placement pinTo(const Rect& area, Vec2 corner, Vec2 inset = {}, std::string_view name = {});
Placement pinTo(const Node& parent, Vec2 corner, Vec2 inset = {}, std::string_view name = {});

// --- Sizes.

void scaleToFit(Node& node, Size room);
void scaleToCover(Node& node, Size area);
// Scales the node as large as the room allows, without changing its shape, and returns it.
template <class T>
std::shared_ptr<T> fit(std::shared_ptr<T> node, Size room) {
    scaleToFit(*node, room);
    return node;
}
// Scales the node as small as it can be while it still fills the area, and returns it.
template <class T>
std::shared_ptr<T> cover(std::shared_ptr<T> node, Size area) {
    scaleToCover(*node, area);
    return node;
}
