// What other screens ask about the first generation's weapons: which one a level unlocks, and which are on trial.
#pragma once

#include <optional>
#include <string>

struct GC_WEAPON_EXPERIENCE;

namespace WeaponManager {

struct UnlockLevel {
    int level; // of the account
    int weaponId;
};
// The local server hands them out.
inline constexpr UnlockLevel UnlockLevels[] = {{3, 10004}, {5, 10005}, {7, 10007}, {10, 10011}};

// The picture of the weapon that unlocks at that level.
std::optional<std::string> getSpriteByUnlockLv(int level);

struct Experience {
    bool isRunning = false;
    std::string weaponName;
};
Experience isExperience(int weaponId);
// The server has begun or lengthened a trial.
void noteExperience(const GC_WEAPON_EXPERIENCE& trial);

} // namespace WeaponManager
