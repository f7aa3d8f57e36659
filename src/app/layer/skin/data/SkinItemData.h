// One dungeon hero of the roster. A hero is known by the id of its gun. `SkinDataManager` makes the records at every
// login and changes them as the server answers; the roster page watches them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/ui/equipment/data/EquipSource.h"
#include "varogame/Property.h"

using HeroProp = PropertyRecord;

struct HeroLevel {
    // The price of the step to the next level.
    int fragmentCost = 0;
    int goldCost = 0;
    // As shown.
    double damage = 0;
    double hp = 0;
    double armor = 0;
    double attackSpeed = 0;
    std::vector<HeroProp> props;
};

// How a hero is obtained; the numbers are those of the table.
enum class HeroGetType { None = 0, Currency = 1, Advert = 2, Wheel = 4 };

// A row of the table of heroes.
struct HeroCampRow {
    int weaponId = 0;
    int itemId = 0;     // the order in the roster
    int unlockCost = 0; // adverts
    HeroGetType getType = HeroGetType::None;
    int getParam = 0; // for a currency: 1 opens the payments; for a wheel: 1 gems, 2 gold, 3 free
    int skillId = 0;
    // Ratings from 0 to 5.
    int offensive = 0;
    int defensive = 0;
    int functionality = 0;
    int powerOffset = 0;
    std::vector<HeroLevel> levelData; // from level 1

    // Null for a level that the hero hasn't got.
    const HeroLevel* Level(int level) const;
};

class SkinItemData {
public:
    // The placeholder for heroes to come.
    static constexpr int ComingSoon = 100009;

    SkinItemData(const HeroCampRow& row, std::string heroName) : name(std::move(heroName)), _row(row) {}
    // The plus sign at the end of a list of dances.
    static std::shared_ptr<SkinItemData> createAdd();

    int RoleId() const { return _row.weaponId; }
    int ItemId() const { return _row.itemId; }
    HeroGetType GetType() const { return _row.getType; }
    int GetParam() const { return _row.getParam; }
    int SkillId() const { return _row.skillId; }
    int Offensive() const { return _row.offensive; }
    int Defensive() const { return _row.defensive; }
    int Functionality() const { return _row.functionality; }
    int PowerOffset() const { return _row.powerOffset; }
    bool isAdd() const;

    // The row of the present level, or `added` levels on; null where there is none.
    const HeroLevel* LevelData(int added = 0) const { return _row.Level(level.get() + added); }
    bool IsTopLevel() const { return !LevelData(1); }

    const std::string name;
    Property<bool> isSelect = false;
    // The player takes this hero into dungeons.
    Property<bool> isUsing = false;
    Property<bool> owned = false;
    Property<int> level = 1;
    // Adverts still to watch.
    Property<int> unlockRate = 0;
    // Fragments needed for the next level, and held.
    Property<int> skinChipNumber = 0;
    Property<int> haveChipNumber = 0;

private:
    const HeroCampRow _row;
};

struct SkinSelectItemData {
    // Null while none is selected.
    Property<std::shared_ptr<SkinItemData>> selectData;
};
