// Turns a bullet comment into the node that the lanes scroll. The node's origin is the left end of its text, at half
// its height; its size is the room that it takes in a lane.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

class Node;

namespace BarrageFactory {

constexpr float Height = 44;

// The dark strip behind a comment.
std::shared_ptr<Node> Ground(float width);

// Null for a comment that doesn't scroll: a text that a player typed shows over the player's figure, and a broken or
// unknown comment is only logged.
std::shared_ptr<Node> Create(std::string_view type, int64_t userId, std::string_view paraments);

} // namespace BarrageFactory
