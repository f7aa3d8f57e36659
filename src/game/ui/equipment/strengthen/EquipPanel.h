// Parts of the quality-up and re-rolling dialogs: a piece with all its properties, and the arrows to its next state.
#pragma once

#include <memory>

class EquipData;
class NineSlice;
class Node;

namespace EquipPanel {
// Name, head, properties and suit, one below the other. Marks what has risen since the `former` state.
std::shared_ptr<Node> Create(const EquipData& equip, const EquipData* former = nullptr);
// Head and name side by side.
std::shared_ptr<Node> CreateNamedHead(const EquipData& equip, const EquipData* former = nullptr);
// Three arrows to the right that light up in turn.
std::shared_ptr<Node> CreateArrows();
// Shortens a dialog's field so that its lower buttons, `room` points high, stand below it.
void RaiseField(NineSlice& field, NineSlice& tint, float room);
} // namespace EquipPanel
