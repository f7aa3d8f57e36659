// What a battle's rules have to know about guns, props and heroes. The rest is in the catalog.
#pragma once

#include <map>

#include "game/battle/BattleGameDefined.h"
#include "game/tables/GunTraits.h"

namespace server {

constexpr int Pan = 10001;
constexpr int SniperRifle = 10006;

// A battle gun. Times are in seconds.
struct BattleGun {
    int id = 0;
    // Of one bullet, before attachments.
    int damage = 0;
    int bullets = 1;  // in a shot
    float spread = 0; // radians between the outermost bullets
    float reach = 0;
    float interval = 0;
    float reload = 0;
    int shots = 0; // in a clip; 0: no clip
    float weight = 0;
    int level = 1;
    std::vector<GunTrait> traits;

    // The sum of this effect over all traits.
    float sumOf(GunTrait::Effect effect) const;
};

// The guns of the newer battle.
const std::map<int, BattleGun>& battleGuns();

// The ids by which the clients know the buffs.
namespace BuffIds {
constexpr int Flashed = 7029, Trapped = 7030, Shield = 7031, Shoes = 7032, Cloak = 7034;
constexpr int Slowed = 7035, Poisoned = 7036, Burning = 7037;
constexpr int Bloodthirst = 7100, Vitality = 7101, Photosynthesis = 7104, Suppression = 7106, Disguise = 7107,
              HeavyArmour = 7108, Serious = 7109, WolfPack = 7110;
} // namespace BuffIds

namespace PropIds {
constexpr int Grenade = 5019, FireBomb = 5020, Flash = 5021, Trap = 5022, Shield = 5023, Shoes = 5025, Cloak = 5026,
              Mine = 5029, RemoteMine = 5030;
}

namespace ItemIds {
constexpr int Bandage = 4001, Belongings = 4002, AirBox = 4004;
}

// Heroes whose gifts are more than a buff.
namespace HeroIds {
constexpr int ShapeShifter = 7, Returning = 9, Lightning = 11;
}

// Whether the hero's card promises that ability.
bool hasAbility(int heroId, int ability);

} // namespace server
