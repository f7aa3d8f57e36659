// What the next step of a piece of equipment costs, in forge dust and gold, against what the player has.
#pragma once

#include "engine/Color.h"

class EquipData;

namespace StepPrice {
// If not, a toast says what is missing.
bool IsPayable(const EquipData& equip);
// The color for an amount: red if it exceeds the balance.
Color ColorOf(int64_t amount, int64_t balance);
} // namespace StepPrice
