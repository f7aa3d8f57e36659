// What the traits of the first generation's guns do. "buff.json" tells players the same figures. Some change their gun
// itself, whose rows in the weapon table are read with them; the others are the match's, which the server plays.
#pragma once

#include <string_view>
#include <vector>

struct WeaponLevelRow;

struct GunTrait {
    enum Effect {
        // On whom it hits.
        Slows,   // by percent, for seconds
        Holds,   // a percentage of all hits, for seconds
        Poisons, // damage a second, for seconds
        Burns,   // the same
        Pushes,  // steps
        // On its owner.
        Drains,   // percent of the damage, as hit points
        HitsHard, // percent more critical hits
        Hurries,  // percent more speed
        // On the gun.
        ShootsFar,   // by percent
        BlowsWide,   // by percent
        ReloadsFast, // by percent
        HoldsMore,   // rounds
    };

    Effect effect;
    float value = 0;
    float seconds = 0;
};

namespace GunTraits {

// Of a list such as "7501,7512"; an unknown id is logged and left out.
std::vector<GunTrait> in(std::string_view ids);
// Gives the gun what those of its own level promise.
void improve(WeaponLevelRow& gun);

} // namespace GunTraits
