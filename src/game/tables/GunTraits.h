// What the traits of the first generation's guns do. "buff.json" tells players the same figures. Some traits change the
// gun itself: reading the weapon table applies them. The others work on brawlers during a match, which the server runs.
#pragma once

#include <string_view>
#include <vector>

struct WeaponLevelRow;

struct GunTrait {
    enum Effect {
        // On the brawler that is hit.
        Slows,   // by percent, for seconds
        Holds,   // a percentage of all hits, for seconds
        Poisons, // damage a second, for seconds
        Burns,   // the same
        Pushes,  // steps
        // On the gun's owner.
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

// The traits of a list of ids such as "7501,7512"; an unknown id is logged and left out.
std::vector<GunTrait> in(std::string_view ids);
// Applies the traits of this level to the gun's numbers.
void improve(WeaponLevelRow& gun);

} // namespace GunTraits
