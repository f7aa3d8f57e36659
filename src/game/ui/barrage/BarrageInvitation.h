// The bullet comment with which a player looks for a partner. A tap asks that player to team up.
#pragma once

#include <memory>

class BarragePieces;
class Node;

namespace BarrageInvitation {

// Null for a player who has a partner already.
std::shared_ptr<Node> Create(BarragePieces& pieces);

} // namespace BarrageInvitation
