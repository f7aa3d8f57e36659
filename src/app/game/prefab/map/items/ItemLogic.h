// The things that lie on the first generation's maps: their kinds, the levels and colors of gear, and how they glow and
// bob.
#pragma once

#include <array>
#include <string_view>

#include "engine/Color.h"

class Node;
class Sprite;
class UILanguageLabel;

namespace classic::ItemLogic {

enum class ItemTypes { Weapon = 1, Tool, Equip, Box, Other };
enum class EquipTypes { Helmet = 1, Armor, Muzzle, Sight, Kicks };

// Each kind of gear has one range of ids for the better pieces and one for the plain ones.
struct EquipInfo {
    EquipTypes type;
    int highFirst, highLast;
    int lowFirst, lowLast;
    std::string_view key;
    std::string_view highFrame; // the picture of the better ones
};

// Null for an item that isn't gear.
const EquipInfo* GetEquipInfo(int id);
const EquipInfo* IsHighEquip(int id);
// From 4 to 12.
int HighEquipLevel(int id, const EquipInfo& info);
// `level` is how often the piece has been upgraded.
Color HighEquipColor(int level);
// White for an unknown level.
Color LevelColor(int level);

std::shared_ptr<Sprite> CreateLight();
std::shared_ptr<UILanguageLabel> CreateLevel(int level);
// Pops up.
void RunShowAction(Node& node);
// Bobs, from where it is now.
void RunFloatAction(Node& node);

} // namespace classic::ItemLogic
