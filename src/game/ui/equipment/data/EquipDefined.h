// The vocabulary that all equipment screens share. EquipPower.h adds the formulas, which the local server needs too.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/tables/EquipPower.h"

class EquipData;

namespace EquipDefined {

namespace QualityTypes {
constexpr int None = 1; // white
constexpr int Green = 2;
constexpr int Purple = 3;
constexpr int Orange = 4;
constexpr int Red = 5;
} // namespace QualityTypes

// Where a piece is worn.
namespace LocationTypes {
constexpr int Head = 1;
constexpr int Breastplate = 2;
constexpr int Glove = 3;
constexpr int Belt = 4;
constexpr int Trousers = 5;
constexpr int Shoes = 6;
} // namespace LocationTypes

// The sections of a property view; `i18n::getPropType` gives their titles.
namespace PropTitles {
constexpr int Base = 1000;
constexpr int Add = 2000;
constexpr int Strengthen = 3000;
constexpr int Suit = 4000;
} // namespace PropTitles

// What an icon or the bag grid is used for.
enum class ViewMode {
    Using = 1,   // a worn place
    Free = 2,    // the bag
    Upgrade = 3, // to strengthen
    Damage = 4,  // to salvage
    See = 5,     // to look at only
    Steel = 6,   // to re-roll
};

enum class SelectState { Normal = 0, Select = 1 };
// The most pieces that can be ticked for salvage at one time.
constexpr int SelectMax = 64;

// The power of the suits if the player also wore `extra`, but not the piece at the place `skipped`.
int SuitPower(const std::vector<std::shared_ptr<EquipData>>& worn, std::optional<int> skipped = {},
              const EquipData* extra = nullptr);

// --- Texts.

// "Common" to "Legendary" as a text key; empty for any other quality.
std::string ConverQuality(int quality);
// The stage's name, already in the player's language.
std::string ConverStage(int stage);

struct ShownNumber {
    double value = 0;
    int decimals = 0;

    std::string Text() const;
};
// Cuts off what isn't shown, and never rounds up.
ShownNumber NewValue(double value);
// "35.5", or "5%" for shares.
std::string ValueConverString(double value, int valueType);

} // namespace EquipDefined
