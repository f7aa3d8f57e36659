// What the quality-up and re-rolling dialogs build of: a piece with all it brings, and the arrows to what it becomes.
#pragma once

#include <memory>

class EquipData;
class NineSlice;
class Node;

namespace EquipPanel {
// Name, head, properties and suit, one below the other. With the piece's former state, what has risen is marked.
std::shared_ptr<Node> Create(const EquipData& equip, const EquipData* former = nullptr);
// Head and name side by side.
std::shared_ptr<Node> CreateNamedHead(const EquipData& equip, const EquipData* former = nullptr);
// Three that light up in turn, to the right.
std::shared_ptr<Node> CreateArrows();
// Shortens a dialog's field so that its lower buttons, `room` points high, stand below it.
void RaiseField(NineSlice& field, NineSlice& tint, float room);
} // namespace EquipPanel
