// What the strengthening panel tells of a piece: its base value now and after the next level, the properties that
// strengthening adds, and the price of the next step.
#pragma once

#include <memory>

class EquipData;
class Node;

namespace StepBlocks {
// At the highest level of its quality, shows only the present value. Null if the tables lack the property.
std::shared_ptr<Node> Base(const EquipData& equip);
// Null for a piece that gains none.
std::shared_ptr<Node> Strengthen(const EquipData& equip);
std::shared_ptr<Node> Price(const EquipData& equip);
} // namespace StepBlocks
