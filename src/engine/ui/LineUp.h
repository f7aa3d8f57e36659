// Lays nodes out in a row or a column.
#pragma once

#include "engine/Node.h"

enum class Direction { Vertical, Horizontal };

// Places the nodes' boxes one after the other, from the left or from the top, with `gap` between them and centred
// across the line. Answers the box they fill, from (0, 0); it is `breadth` across, or else as broad as the broadest.
Size lineUp(const std::vector<std::shared_ptr<Node>>& nodes, Direction direction, float gap, float breadth = 0);
