// Makes a plain node answer taps, without a button's looks.
#pragma once

#include <functional>

#include "engine/Geometry.h"

class Node;
struct Touch;

// Whether a screen point lies in the node's box, edges included.
bool hitTest(const Node& node, Vec2 point);

// For a touch that begins and ends on the node.
void addOnClick(Node& node, std::function<void(const Touch&)> callback);
// For a node inside a scrolling view: wherever the touch ends, unless the view has taken it over for a drag.
void addEventInScroll(Node& node, std::function<void(const Touch&)> callback);
