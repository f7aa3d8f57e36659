// The rows of the weapon table: the first generation's guns with their levels and skins. "debug/Weapon.json" holds them
// as a new player has them; the client's weapon module and the local server both start from it.
#pragma once

#include <string>
#include <vector>

#include "app/messages_cn/MatchRecords.h"

class Json;

struct WeaponLevelRow {
    int level = 0;
    // What it costs to reach the level.
    int unlockEnergy = 0;
    int unlockGold = 0;
    int energy = 0;
    // Shown as bars, in percent.
    int showHit = 0;
    int showCD = 0;
    int showRange = 0;
    int showActive = 0;
    int maxPower = 0;  // the clip, in bullets
    std::string buffs; // ids joined by commas

    // --- The shot in a match, its traits included. Times are seconds, distances points of the map.
    std::string itemType; // "gun" or "knife"
    int perShootNum = 1;
    float maxAngle = 0; // of a fan, in degrees; 0 fires straight
    float minShootCD = 0;
    float shootCD = 0;
    float speed = 0;
    float range = 0;
    float explosion = 0;
    float powerCD = 0; // to reload
    float viewScale = 1;
    float autoAimRange = 0;
    float startDelay = 0;
    float zoomCD = 0;
};

struct WeaponSkinRow {
    enum Unlock { ByGems = 1, ByLevel = 3 };

    int id = 0;
    bool owned = false;
    int unlockType = 0;
    int cost = 0; // gems, or the weapon's level
};

struct WeaponPrice {
    int currency; // ItemType::GEM or GOLD
    int amount;
};

struct WeaponRow {
    static constexpr int FromArena = 6;

    int id = 0;
    int level = 0; // 0 or less: not owned
    int quality = 1;
    int energy = 0;
    int cup = 0;
    // Its `maxCups` is -1 at the top grade.
    record::WeaponGrade weaponGrade{};
    int equipSkinId = 0; // 0: the plain look
    int shootType = 0;
    int bulletType = 0;
    int unlockType = 0;
    int openLevel = 0;                        // the account level that gives the weapon; 0: something else gives it
    std::vector<WeaponLevelRow> weaponLevels; // from level 1
    std::vector<WeaponSkinRow> skinList;
    int unlockCups = 0; // the cups at which the trophy road gives it; 0: never

    int maxLevel() const { return static_cast<int>(weaponLevels.size()); }
    // Null when there is no such level.
    const WeaponLevelRow* levelRow(int wanted) const {
        return wanted >= 1 && wanted <= maxLevel() ? &weaponLevels[wanted - 1] : nullptr;
    }
    WeaponPrice price() const;
    WeaponSkinRow* skin(int skinId);
    // The first skin that gems can buy and the player doesn't own; null if there is none.
    const WeaponSkinRow* getNowBuyPaint() const;
    // The energy that it costs to get from level `from` to level `to`.
    int energyBetween(int from, int to) const;
};

// The honor grade of a gun with this many cups.
record::WeaponGrade weaponGradeAt(int cups);

// A wrong row is logged and left out.
std::vector<WeaponRow> readWeaponRows(const Json& list);
