// The constants and small builders that the first generation's weapon screens share: rarities, the names of fire modes
// and bullets, and the traits ("buffs") that a weapon's level brings.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Color.h"

struct WeaponLevelRow;

struct WeaponRarity {
    Color bg;
    Color font;
    std::string_view title; // a text key
};

struct WeaponBuffInfo {
    int id = 0;
    int type = 0; // names its icon; 0 for an unknown id
    int lv = 0;   // the weapon's level
    std::string name;
    std::string desc; // followed by its values, as in "Burns for {1} damage.<20>"
};

struct BuffDescribeOptions {
    std::string_view normalColor = "#71b0ff";
    std::string_view highlightColor = "#ffe371";
    std::string_view titleColor = "#cce3ff";
    bool isShowLevel = true; // adds whether the buff belongs to the present or the next level
};

namespace WeaponDefined {

enum RarityTypes { StartingBrawler = 1, TrophyRoadReward, Rare, SuperRare, Epic, Legendary };

// A rarity out of range gets the nearest row.
const WeaponRarity& RarityInfo(int rarity);
// Text keys; "" for an unknown type.
std::string_view ShootTypes(int shootType);
std::string_view BulletTypes(int bulletType);

int getBuffType(int id);
std::string BuffIcon(int type);
std::vector<WeaponBuffInfo> CreateBuffsInfo(const WeaponLevelRow& levelSource);
// Markup for a rich label. `isEnd` is for the buff of the next level.
std::string CreateRichDescribe(const WeaponBuffInfo& buff, bool isEnd = false, const BuffDescribeOptions& options = {});

} // namespace WeaponDefined
