// What has hurt the local player in the last seconds of the first generation's match, as a sentence in colors. Called
// as functions of `GameManager`.
// Nothing that runs uses it.
#pragma once

#include <string>
#include <vector>

#include "engine/Color.h"

namespace classic {

struct DamageRecord {
    std::string source; // the attacker's name, or the thing that hurt
    std::string weapon; // "" without one
    std::string damage;
    bool isCrit = false;

    // --- Added by `addDamageRecord`, with the words between them.
    double time = 0;
    std::string use;
    std::string desc;
    std::string endText;
    Color sourceColor;
    Color weaponColor;
    Color useColor;
    Color descColor;
    Color damageColor;
    Color endTextColor;
};

class DamageRecords {
public:
    static void addDamageRecord(DamageRecord record);
    // The records of the five seconds before the latest one, the oldest first.
    static const std::vector<DamageRecord>& getDamageRecord();
    static void cleanDamageRecord();
};

} // namespace classic
