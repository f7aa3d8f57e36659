// The picture of a level's prize.
#pragma once

#include <memory>

class Node;
namespace record {
struct RodeoInfo;
}

namespace ShootingPrizeFactory {

// For a cell of the level list, placed by the cell's center. Null for anything but tickets.
std::shared_ptr<Node> CreateLevelPrize(const record::RodeoInfo& data);

} // namespace ShootingPrizeFactory
