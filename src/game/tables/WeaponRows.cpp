#include "game/tables/WeaponRows.h"

#include "engine/Find.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "game/tables/DataRow.h"
#include "game/tables/GunTraits.h"

namespace {

WeaponLevelRow levelOf(DataRow& row) {
    WeaponLevelRow level{.level = row.Int("level"),
                         .unlockEnergy = row.Int("unlockEnergy"),
                         .unlockGold = row.Int("unlockGold"),
                         .energy = row.Int("energy", 0),
                         .showHit = row.Int("showHit"),
                         .showCD = row.Int("showCD"),
                         .showRange = row.Int("showRange"),
                         .showActive = row.Int("showActive"),
                         .maxPower = row.Int("maxPower"),
                         .buffs = row.Text("buffs", ""),
                         .itemType = row.Text("itemType", "gun"),
                         .perShootNum = row.Int("perShootNum", 1),
                         .maxAngle = row.Float("maxAngle", 0),
                         .minShootCD = row.Float("minShootCD", 0),
                         .shootCD = row.Float("shootCD", 0),
                         .speed = row.Float("speed", 0),
                         .range = row.Float("range", 0),
                         .explosion = row.Float("explosion", 0),
                         .powerCD = row.Float("powerCD", 0),
                         .viewScale = row.Float("viewScale", 1),
                         .autoAimRange = row.Float("autoAimRange", 0),
                         .startDelay = row.Float("startDelay", 0),
                         .zoomCD = row.Float("zoomCD", 0)};
    GunTraits::improve(level);
    return level;
}

WeaponRow weaponOf(DataRow& row) {
    WeaponRow weapon{.id = row.Int("id"),
                     .level = row.Int("level"),
                     .quality = row.Int("quality"),
                     .energy = row.Int("energy", 0),
                     .cup = row.Int("cup", 0),
                     .equipSkinId = row.Int("equipSkinId", 0),
                     .shootType = row.Int("shootType"),
                     .bulletType = row.Int("bulletType"),
                     .unlockType = row.Int("unlockType", 0),
                     .openLevel = row.Int("openLevel", 0)};
    const Json& grade = row.Raw("weaponGrade");
    weapon.weaponGrade = {grade["cups"].asInt(), grade["maxCups"].asInt(), grade["grade"].asInt(),
                          grade["secondGrade"].asInt()};
    row.Each("weaponLevels", [&](DataRow& level) { weapon.weaponLevels.push_back(levelOf(level)); });
    row.Each("skinList", [&](DataRow& skin) {
        weapon.skinList.push_back(
            {skin.Int("id"), skin.Int("owned", 0) == 1, skin.Int("unlockType", 0), skin.Int("cost", 0)});
    });
    return weapon;
}

} // namespace

WeaponPrice WeaponRow::price() const {
    constexpr int FirstForGems = 5; // lowest quality that costs gems
    return quality >= FirstForGems ? WeaponPrice{ItemType::GEM, 60 * quality}
                                   : WeaponPrice{ItemType::GOLD, 1500 * quality};
}

WeaponSkinRow* WeaponRow::skin(int skinId) { return findIn(skinList, skinId, &WeaponSkinRow::id); }

const WeaponSkinRow* WeaponRow::getNowBuyPaint() const {
    return findIf(skinList,
                  [](const WeaponSkinRow& skin) { return skin.unlockType == WeaponSkinRow::ByGems && !skin.owned; });
}

int WeaponRow::energyBetween(int from, int to) const {
    int sum = 0;
    for (const WeaponLevelRow& row : weaponLevels) {
        if (row.level > from && row.level <= to) sum += row.unlockEnergy;
    }
    return sum;
}

record::WeaponGrade weaponGradeAt(int cups) {
    constexpr int Steps[] = {10, 25, 45, 70, 100, 140, 190, 250, 320, 400, 500}, RanksOfAGrade = 5, Last = -1;
    const auto next = std::ranges::upper_bound(Steps, cups); // five ranks share a grade
    const int rank = static_cast<int>(next - Steps);
    return {.cups = rank == 0 ? 0 : Steps[rank - 1],
            .maxCups = next == std::end(Steps) ? Last : *next,
            .grade = 1 + rank / RanksOfAGrade,
            .secondGrade = rank};
}

std::vector<WeaponRow> readWeaponRows(const Json& list) {
    std::vector<WeaponRow> weapons;
    DataRow::ReadList(list, "Weapon", "id", [&](DataRow& row) {
        WeaponRow weapon = weaponOf(row);
        if (row.Valid()) weapons.push_back(std::move(weapon));
    });
    return weapons;
}
