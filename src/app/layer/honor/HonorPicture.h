// The picture of a trophy-road reward on its card, and what stands under it.
#pragma once

#include <memory>
#include <string>

class HonorItem;
class Node;

// For a large card a figure that stands on the node's origin, for the others a picture around it. Null, with a line in
// the log, for a kind that has none.
std::shared_ptr<Node> createHonorPicture(const HonorItem& item);
// The count with its icon; null where none is shown.
std::shared_ptr<Node> createHonorCount(const HonorItem& item);
// The name of what a large card shows.
std::string honorName(const HonorItem& item);
