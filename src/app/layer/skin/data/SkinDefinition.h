// The kinds of a player's looks: heroes, dances, parachutes and flags.
#pragma once

#include <array>

namespace SkinDefinition {

enum class SkinTypes { None, Role, Action, Parachute, Banner };
enum class ActionStates { None, Own, Using };

// In the order of the tabs. Tabs count from 1, so the place of a kind is also its value.
inline constexpr std::array SkinTypesList{SkinTypes::Role, SkinTypes::Action, SkinTypes::Parachute, SkinTypes::Banner};

// The item id of the plus sign at the end of a list of dances.
inline constexpr int Add = 1088;
// The most dances that a hero takes along.
inline constexpr int ActionMax = 6;

} // namespace SkinDefinition
