#include "app/manager/match/DamageRecords.h"

#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "engine/Modules.h"

namespace classic {
namespace {

constexpr double Kept = 5; // seconds
constexpr Color Words{212, 185, 150}, Damage{255, 0, 0}, Critical{255, 215, 108};

struct RecentDamage {
    std::vector<DamageRecord> records;
};
RecentDamage& recent() { return Modules::get<RecentDamage>(); }

} // namespace

void DamageRecords::addDamageRecord(DamageRecord record) {
    record.time = GameManager::getTime();
    if (!record.weapon.empty()) {
        record.use = " " + i18n::text("use") + " ";
        record.weapon += " ";
    }
    record.desc = " " + i18n::text("to_inflict") + " ";
    record.endText = " " + i18n::text(record.isCrit ? "crit_damage" : "damage");
    record.sourceColor = record.weaponColor = Colors::White;
    record.useColor = record.descColor = Words;
    record.damageColor = Damage;
    record.endTextColor = record.isCrit ? Critical : Words;
    recent().records.push_back(std::move(record));
}

const std::vector<DamageRecord>& DamageRecords::getDamageRecord() {
    auto& records = recent().records;
    if (!records.empty()) {
        std::erase_if(records, [latest = records.back().time](const DamageRecord& record) {
            return record.time < latest - Kept;
        });
    }
    return records;
}

void DamageRecords::cleanDamageRecord() { recent().records.clear(); }

} // namespace classic
