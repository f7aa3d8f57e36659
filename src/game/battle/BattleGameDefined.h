// The battle mode's enumerations, and how its numbers convert. Messages and tables carry all of them as numbers.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace BattleGameDefined {

// The `type` of a map item. The first six have levels.
namespace ItemTypes {
constexpr int Muzzle = 1, Sight = 2, Helmet = 3, Vest = 4, Shoes = 5, Clip = 6;
constexpr int Gun = 7, Bandage = 8, Box = 9, AirBox = 10, Supplybox = 11, Prop = 12, AirTip = 20;
} // namespace ItemTypes

// What a brawler is to the local player.
namespace BrawlerTypes {
constexpr int Self = 1, Partner = 2, Enemy = 3;
}

// What a guide icon points at.
namespace GuideTypes {
constexpr int TipsFootSound = 1, TipsWeapon = 2, TipsSafe = 3;
}

// The phases of a match: in the waiting area, and from the airplane on.
namespace SceneTypes {
constexpr int Waiting = 1, Fighting = 2;
}

// Whether a prop acts at once or is thrown.
namespace PropTypeUse {
constexpr int Immed = 1, Throw = 2;
}

constexpr bool IsLevelEquip(int type) { return type >= ItemTypes::Muzzle && type <= ItemTypes::Clip; }

// The client's id of a buff that the server names, or 0.
int ConverBuffId(int buffId);

// Names for log lines and debug texts.
std::string ConverBuffString(int id);
std::optional<std::string_view> ConverItemTypeString(int type);
std::string_view ConverSceneTypeToStr(int type);

} // namespace BattleGameDefined
