// What tasks and activity boxes give, as their rows and bubbles show it.
#pragma once

#include <memory>
#include <string_view>

class Node;

// `format` takes the count. A kind of reward without an icon shows only that.
std::shared_ptr<Node> taskRewardLine(int itemType, int count, std::string_view format);
