// The battle mode's enumerations.
#pragma once

namespace BattleGameDefined {

// The `type` of a map item. The first six have levels.
namespace ItemTypes {
constexpr int Muzzle = 1, Sight = 2, Helmet = 3, Vest = 4, Shoes = 5, Clip = 6;
constexpr int Gun = 7, Bandage = 8, Box = 9, AirBox = 10, Supplybox = 11, Prop = 12, AirTip = 20;
} // namespace ItemTypes

} // namespace BattleGameDefined
