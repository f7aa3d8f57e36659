// Creates a cell for the summary of a box, positioned by its center. Null for an item of an unknown kind.
#pragma once

#include <memory>

class Node;
namespace OpenBoxDefined {
struct RewardItem;
}

std::shared_ptr<Node> createOpenBoxItem(const OpenBoxDefined::RewardItem& item);
