// The section of a piece's details that tells what its suit brings, and how much of the suit the player wears.
#pragma once

#include <memory>

class EquipData;
class Node;

// How many pieces of the suit are worn, this one included if it replaces `compareEquip`.
int CountSuit(const EquipData& equip, const EquipData* compareEquip);
// Null without a suit.
std::shared_ptr<Node> CreateSuitSection(const EquipData& equip, int count);
