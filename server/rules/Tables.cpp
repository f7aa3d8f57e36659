#include "server/rules/Tables.h"

#include "engine/Files.h"
#include "engine/Json.h"
#include "game/GameDefined.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/prefab/map/info/RoomNotation.h"
#include "game/tables/EquipPower.h"

namespace server {
namespace {

namespace Prop = G_GameDefined::BasePropTypes;

std::string pathOf(std::string_view name) { return fmt::format("{}res/data/{}", Files::packageFolder(), name); }

Json read(std::string_view name) { return Json::readFile(pathOf(name)).value_or(Json()); }

std::vector<Json> rowsOf(std::string_view table) { return read(fmt::format("prod/{}.json", table)).items(); }

void readHeroes(Tables& tables) {
    for (const Json& row : rowsOf("pveCamp")) {
        tables.unlockAdverts[row["weaponId"].asInt()] = row["unlockCost"].asInt();
        for (const Json& level : row["levelData"].items()) {
            Tables::Hero hero{.powerOffset = row["powerOffset"].asInt()};
            std::map<int, int> values;
            for (const Json& prop : level["props"].items()) {
                hero.props.push_back({.type = prop["type"].asInt(), .realValue = prop["realValue"].asDouble()});
                values[hero.props.back().type] = prop["realValue"].asInt();
            }
            hero.power = values[Prop::Power];
            hero.hp = values[Prop::HP];
            hero.armour = values[Prop::Armor];
            hero.attackSpeed = values[Prop::AS];
            hero.moveSpeed = values[Prop::MS];
            hero.fragmentCost = level["fragmentCost"].asInt();
            hero.goldCost = level["goldCost"].asInt();
            EquipDefined::PowerMap fixed;
            EquipDefined::PowerMap multipliers;
            EquipDefined::AddHeroPowerMap(hero.props, fixed, multipliers);
            hero.force = EquipDefined::SumAllProps(fixed, multipliers, tables.equips) - hero.powerOffset;
            tables.heroes[row["weaponId"].asInt()].push_back(std::move(hero));
        }
    }
}

void readDungeons(Tables& tables) {
    for (const RaidsData& row : G_Utility::readRaidsRows(readTable("prod/mapShowGroups"))) {
        Tables::Dungeon& dungeon = tables.dungeons[row.raids];
        dungeon = {.levels = row.count, .gunChip = row.gunChip};
        for (const RaidsAward& award : row.awards) dungeon.awards.push_back(award.id);
    }
    tables.rooms = ParseRooms(Files::read(pathOf("map/rooms.txt")).value_or(""));
}

void readGrowth(Tables& tables) {
    tables.grows = G_Utility::readGrowRows(readTable("prod/grow"));
    for (const GrowUpLevel& level : G_Utility::readLevelRows(readTable("prod/growUpExp")))
        tables.levelExp.push_back(level.min);
}

void readBuffs(Tables& tables) {
    constexpr int MoveSpeed = 2;
    for (const BuffDefinition& row : G_Utility::readBuffRows(readTable("prod/buff"))) {
        Tables::Buff buff{row.duration, row.cd, row.stack};
        for (const BuffValueDefinition& value : row.array) {
            if (value.type == MoveSpeed) buff.speedFactor += static_cast<float>(value.sign * value.value);
        }
        tables.buffs[row.id] = buff;
    }
}

void readLaunchers(Tables& tables) {
    constexpr int Stamp = 5;
    constexpr int Chop = 7;
    for (const Json& row : rowsOf("launcherData")) {
        const Json& shot = row["data"];
        Tables::Launcher launcher{.sideways = shot["dirType"].asInt() == 2};
        // The shortest, if the range varies. Shots that follow their target or come back have none.
        const float range = (shot["range"].isArray() ? shot["range"].items().at(0) : shot["range"]).asFloat();
        if (range > 0) launcher.reach = 0.85f * range;
        if (shot["type"].asInt() == Stamp) launcher.reach = 190;
        if (shot["type"].asInt() == Chop) launcher.reach = 80;
        tables.launchers[row["id"].asInt()] = launcher;
    }
}

void readMapItems(Tables& tables) {
    for (const MapItemData& row : G_Utility::readMapItemRows(readTable("prod/map_items")))
        tables.mapItems[row.id] = row;
}

void readWeapons(Tables& tables) {
    const std::string file = Files::packageFolder() + "res/debug/Weapon.json";
    for (WeaponRow& row : readWeaponRows(Json::readFile(file).value_or(Json())))
        tables.weapons[row.id] = std::move(row);
}

void readCamp(Tables& tables) {
    for (const char* table : {"pvpHero", "pvpParachute", "pvpFlag"}) {
        for (const Json& row : rowsOf(table))
            tables.campGoods[{row["goodsType"].asInt(), row["goodsId"].asInt()}] = row["level"].asInt();
    }
    for (const Json& row : rowsOf("pvpHeroSkillId")) {
        for (const Json& skill : row["skillId"].items())
            tables.heroSkills[row["heroId"].asInt()].push_back(skill.asInt());
    }
}

void readVip(Tables& tables) {
    const Json document = read("Vip.json");
    for (const Json& row : document["data"].items()) {
        if (const int level = row["level"].asInt())
            tables.vip[level] = {row["totalPay"].asInt(), row["expAddition"].asDouble(), row["goldAddition"].asDouble(),
                                 row["seasonAddition"].asDouble()};
    }
}

Tables readAll() {
    const Json config = read("prod/config.json");
    Tables tables{.therapyTime = config["TherapyTime"].asDouble(),
                  .respawnPrice = config["RespawnPrice"].asInt(),
                  .validateGold = config["ValidateGold"].asInt()};
    tables.hub = MapTables::LayoutOf(read("map/main.json"));
    tables.waitingArea = MapTables::LayoutOf(read("map/1000.json"));
    tables.battleField = MapTables::LayoutOf(read("map/1001.json"));
    readHeroes(tables);
    readDungeons(tables);
    readGrowth(tables);
    readBuffs(tables);
    readLaunchers(tables);
    readMapItems(tables);
    readWeapons(tables);
    readCamp(tables);
    readVip(tables);
    return tables;
}

} // namespace

const Tables::Hero& Tables::hero(int gun, int level) const {
    const std::vector<Hero>& levels = heroes.at(gun);
    return levels[std::clamp<int>(level, 1, levels.size()) - 1];
}

Tables::Launcher Tables::launcher(int id) const { return launchers.contains(id) ? launchers.at(id) : Launcher{}; }

Json readTable(std::string_view name) { return read(fmt::format("{}.json", name)); }

const Tables& tables() {
    static const Tables all = readAll();
    return all;
}

} // namespace server
