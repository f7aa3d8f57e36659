// The enumerations of the second-generation game, and the slots through which its code reaches the running game scene.
// Enumerations that messages and data files carry as numbers are plain constants.
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <span>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Weak.h"
#include "game/GameConfig.h"

class Scene;

namespace G_GameDefined {

// Read them freely; write them through G_Utility. The scene and its roots are set only while a game scene runs.
struct Slots {
    float Scale = G_GAME_CONFIG::SCALE;
    Weak<::Scene> Scene;
    Weak<Node> BodyRoot;
    Weak<Node> PrefabActionRoot;
    Weak<Node> PrefabRoot;
    Weak<Node> RoofRoot;
    Weak<Node> AirRoot;
    // A map point p is drawn at p * Scale + RootPoint.
    Vec2 RootPoint;

    // The mode last chosen at a battle portal.
    int GameType = 0;
    Weak<Node> Invite;
    Weak<Node> ComeIn;
    std::vector<Weak<Node>> InMapButtonArray;
    std::set<int64_t> Blacklist;
    int matchRaidsId = 0;
    int DynamicBodyTagMaker = 0;
};

Slots& slots();

// The phases of a player in battle mode.
enum class BattleState {
    None = 1, // in the waiting area
    CountDown,
    Fly,
    ReadJump, // may jump
    Jump,
    Down, // landed
    Look, // spectating
};

// For the battle log.
std::optional<std::string_view> BattleStateToString(BattleState state);

namespace TriggerTypes {
// The hub's signs and portals.
constexpr int Skin = 3;
constexpr int Rank = 4;
constexpr int Shop = 5;
constexpr int Equip = 6;
constexpr int Battlecampsite = 7;
constexpr int Sports = 11;
constexpr int Dungeon = 12;
// Areas inside a match.
constexpr int Door = 20;
constexpr int Roof = 21;
constexpr int Grassland = 22;
} // namespace TriggerTypes

// A brawler's side as this client sees it.
namespace BrawlerForceTypes {
constexpr int Self = 1;
constexpr int Hero = 2; // a teammate
constexpr int Enemy = 3;
constexpr int Monster = 4;
constexpr int Boss = 5;
} // namespace BrawlerForceTypes

enum class InfoTypes { None = 0, Brawler = 1 };

// Battle mode and dungeon, alone (S) and in pairs (M).
namespace GameTypes {
constexpr int S_Sports = 3;
constexpr int M_Sports = 4;
constexpr int S_Dungeon = 7;
constexpr int M_Dungeon = 8;
} // namespace GameTypes

constexpr bool IsDungeon(int type) { return type == GameTypes::S_Dungeon || type == GameTypes::M_Dungeon; }

enum class GameMode { Sports = 1, Dungeon };

// What follows the clearing of a dungeon room, in order.
enum class CleanTaskTypes { Clean = 1, PickUpEquip, PickUpExp, ExpAdd, GrowPopup, OpenDoor };

enum class LoadTaskTypes {
    Texture = 1,
    MapTexture,
    Spine,
    CheckVersion,
    HotUpdate,
    Connect,
    ConfigList,
    Map,
    LoadGameData,
    RemoveSource,
    LoadBullet,
    LoadBrawler,
    RemovePlist,
    LoadRoom,
    LoadMapImgObj,
    LoadItem,
    LoadBMLabel,
    LoadAudio,
};

enum class ResTypes { Png = 1, Plist, Spine };
enum class ResEntityTypes { Brawler = 1, Bullet, Other };

// A resource that something needs: a sheet by `name`, or all that the catalogue entry `id` needs.
struct ResRef {
    ResTypes type = ResTypes::Plist;
    std::string_view name;
    int id = 0;
    // The sheet's folder.
    std::string_view root = "plist/";
};

// The sheets that every battle needs.
std::span<const ResRef> InitBattleTextureArray();
std::span<const ResRef> InitTextureArray();
std::span<const ResRef> MainTextureArray();
std::span<const ResRef> LoadPBTexture();

// The message queues that game scenes create.
namespace MsgHead {
constexpr const char* Controller = "Controller";
constexpr const char* ContactMenu = "ContactMenu";
constexpr const char* Common = "Common";
} // namespace MsgHead

// The properties of heroes, equipment and grow-up abilities.
namespace BasePropTypes {
constexpr int None = 0;
constexpr int Power = 1;
constexpr int AS = 2;   // attack speed
constexpr int CT = 3;   // critical-hit chance
constexpr int CT_D = 4; // critical-hit damage
constexpr int AP = 5;   // armor penetration
constexpr int MD_P = 6; // damage to monsters, percent
constexpr int BD_P = 7; // damage to bosses, percent
constexpr int AD_P = 8; // extra damage
constexpr int HP = 9;
constexpr int Armor = 10;
constexpr int HP_P = 11;  // regeneration
constexpr int N_D_S = 12; // melee damage reduction
constexpr int L_D_S = 13; // ranged damage reduction
constexpr int D_S = 14;   // damage reduction
constexpr int MS = 15;    // move speed
constexpr int Pickup = 16;
constexpr int CD_S = 17; // cool-down reduction
constexpr int HP_A = 18; // recovery, percent
constexpr int HP_MAX = 19;
constexpr int DP = 20; // final damage, percent
constexpr int WindP_P = 21;
constexpr int Fire_P = 22;
constexpr int Ice_P = 23;
constexpr int Thunder_P = 24;
constexpr int Gold_ADD_P = 25;
constexpr int EquipDrop_P = 26;
constexpr int Power_P = 27;
constexpr int HPMax_P = 28;
constexpr int Armor_P = 29;
constexpr int AS_P = 30;
constexpr int BuffAdd = 31; // choices offered
constexpr int BloodSucking_P = 32;
} // namespace BasePropTypes

} // namespace G_GameDefined
