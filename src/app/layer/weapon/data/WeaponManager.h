// What other screens ask about the first generation's weapons: which one a level unlocks and which are on trial.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

struct GC_WEAPON_EXPERIENCE;
struct WeaponRow;

namespace WeaponManager {

// The weapons that unlock when the account reaches that level.
std::vector<std::shared_ptr<WeaponRow>> newLockWeaponList(int level);
// The picture of the first of them.
std::optional<std::string> getSpriteByUnlockLv(int level);

struct Experience {
    bool isRunning = false;
    std::string weaponName;
};
Experience isExperience(int weaponId);
// Call when the server has begun or extended a trial.
void noteExperience(const GC_WEAPON_EXPERIENCE& trial);

// Sends the purchase without any check. The player owns the weapon once the reply has come.
void buyWeapon(const WeaponRow& weapon);

} // namespace WeaponManager
