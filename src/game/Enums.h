// The enumerations that both generations of screens share. Those that messages and data files carry as numbers are
// plain constants, so that they compare with such a field as it comes.
#pragma once

#include <array>
#include <numbers>
#include <string_view>

// The server's numbers for the kinds of things. Shops and cards that rename some of them take them from here.
namespace ItemType {
constexpr int GEM = 1;
constexpr int GOLD = 2;
constexpr int SKIN = 3; // hero skin
constexpr int BOX = 4;
constexpr int ACTIVITY = 6; // event item
constexpr int EXP = 7;
constexpr int FUNGIBLE = 8; // tokens
constexpr int WEAPON_TRIAL = 9;
constexpr int WEAPON = 10;
constexpr int EXP_CARD = 11;
constexpr int GOLD_CARD = 12;
constexpr int FLAG = 15;
constexpr int SKYDIVING = 16; // parachute
constexpr int DANCE = 17;
constexpr int WEAPON_SKIN = 18;
constexpr int WEAPON_POWER = 21;
constexpr int DOUBLE_BOX_PIECE = 23;
constexpr int SHOP_BOX = 24; // opened as it is bought; a BOX lies in the bag
constexpr int PACKAGE = 25;
// The shooting range's currencies.
constexpr int INTEGRAL_TICKET = 27;
constexpr int GOLD_TICKET = 28;
constexpr int SILVER_TICKET = 29;
constexpr int VIRTUAL = 30; // handed over by customer service
constexpr int ORE = 32;     // strengthening dust
constexpr int EQUIP = 33;
constexpr int SKIN_PIECE = 34; // hero fragment
constexpr int WEAPONS_PIECE = 37;
constexpr int HERO = 38;
constexpr int PVP_PROP = 40;
} // namespace ItemType

// The first generation's match modes. The second numbers its dungeons differently: G_GameDefined::GameTypes.
namespace GameType {
constexpr int SOLO = 3;
constexpr int DUO = 4;
constexpr int DUNGEON_SOLO = 5;
constexpr int DUNGEON_DUO = 6;
} // namespace GameType

// The controls of the classic match: melee weapon, two guns, blink, heal.
enum class SlotLocation { weapon_0 = 0, weapon_1 = 1, weapon_2 = 2, skill_1 = 3, treat = 4 };
enum class SlotTouchType { click = 0, drag = 1 };

namespace SlotShapeType {
constexpr std::string_view big = "big";
constexpr std::string_view small = "small";
} // namespace SlotShapeType

// When a weapon fires: on release, while pressed, or thrown.
enum class ShootType { touchUp = 1, touchDown = 2, throw_ = 3 };
// What turns a brawler.
enum class RotationType { attack = 1, move = 2 };

// The buffs that a classic brawler shows with an icon or effect.
namespace BuffType {
constexpr int speed = 6;
constexpr int noAutoAim = 7; // blinded
constexpr int noMove = 8;
constexpr int reverse = 9; // confused
constexpr int defense = 10;
constexpr int scale = 11; // shrunk
constexpr int disappear = 12;
constexpr int cosplay = 13; // disguised
constexpr int greed = 16;   // kills give gold
constexpr int poision = 19;
constexpr int shield = 23;
constexpr int beforeFrozen = 24;
constexpr int frozen = 25;
constexpr int flash = 26;       // a second blink
constexpr int strongPower = 28; // faster energy
constexpr int treat = 32;
constexpr int lighted = 33;  // struck by a lightning blink
constexpr int lighting = 34; // after the local player's lightning blink
constexpr int hard = 35;     // unyielding
} // namespace BuffType

enum class ItemLevel { NORMAL = 1, UNNORMAL, RARE, EPIC, LEGENDARY };
enum class ItemGetChannel { GEM = 1, GOLD, ACTIVITY, FREE, FIRSTPAY };
enum class CPMatchingState { READFORMATCH = 1, MATCHING, READY, CANCELREADY, WAITFORGAME };

// Sixteen directions in radians, from -7/8 pi up to pi.
inline constexpr std::array<float, 16> DirectionType = [] {
    std::array<float, 16> angles{};
    for (int i = 0; i < 16; ++i) angles[i] = static_cast<float>(i - 7) * std::numbers::pi_v<float> / 8;
    return angles;
}();
