// A cell of the summary of a box, placed by its centre. Null for an item of no known kind.
#pragma once

#include <memory>

class Node;
namespace OpenBoxDefined {
struct RewardItem;
}

std::shared_ptr<Node> createOpenBoxItem(const OpenBoxDefined::RewardItem& item);
