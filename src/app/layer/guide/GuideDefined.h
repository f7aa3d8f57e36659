// The lobby guides: their types, and the numbers of the steps that screens register controls for.
#pragma once

#include <iterator>

namespace classic::GuideDefined {

enum class Types {
    None = 0,
    Season = 1,
    WeaponsEquip = 2,
    WeaponsUpgrade = 3,
    Custom = 4,
    Honor = 6,
    BattleResultCups = 7,
    BattleResultFragment = 8,
    FragmentBox = 9,
    Shop = 10,
    GoToSports = 11,
    Shooting = 12,
};

// The season guide presents the rewards of these levels, one a step.
inline constexpr int SeasonShowLevels[] = {8, 12, 19, 28, 36};

// The prefix names the guide; each counts from 0.
namespace StepIDs {
inline constexpr int Weapons_Main_Enter = 0, Weapons_Main_Select = 1, WeaponsEquip_Detail_Up = 2;
inline constexpr int WeaponsEquip_Detail_Back = 4, WeaponsEquip_Main_Back = 5, WeaponsEquip_GameStart = 6;
inline constexpr int Season_Main_Enter = 0, Season_ExpBar = 1, Season_Level = 2, Season_Buy = 3, Season_Scroll = 4;
inline constexpr int Season_Back = Season_Scroll + 1 + static_cast<int>(std::size(SeasonShowLevels));
inline constexpr int Custom_Enter = 0, Custom_Skill = 1, Custom_Radio = 2, Custom_Back = 5;
inline constexpr int GameStart_Button = 0;
inline constexpr int BattleResult_Season = 0;
inline constexpr int Honor_Main_Enter = 0, Honor_Item = 1, Honor_GetReward = 2, Honor_Back = 3;
} // namespace StepIDs

} // namespace classic::GuideDefined
