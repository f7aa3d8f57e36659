// A trophy count with its change in brackets behind it, such as (+5) or (-3).
// Nothing that runs uses it.
#pragma once

#include "app/model/CupNode.h"

namespace CupChangeNode {
// Whether the pair starts at the node's origin or is centered on it.
enum Alignment { LEFT = 0, CENTER = 1 };

std::shared_ptr<Node> getCupChangeNodeByNum(const CupNode::Data& cups, int change, Alignment align = LEFT);
} // namespace CupChangeNode
