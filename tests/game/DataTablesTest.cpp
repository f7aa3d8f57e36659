// The packaged tables agree with each other and with what their readers rely on.
#include <gmock/gmock.h>

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/catalogue/GameDebugData.h"
#include "game/tables/GameData.h"

namespace {

using namespace G_Utility;

std::map<int, Json> table(std::string_view name, std::string_view key) {
    std::map<int, Json> rows;
    const Json file = ReadData(name).value_or(Json());
    for (const Json& row : file.items()) EXPECT_TRUE(rows.emplace(row[key].asInt(), row).second) << name << row.dump();
    EXPECT_FALSE(rows.empty()) << name;
    return rows;
}

Json texts(const std::string& name) { return Json::readFile("i18n/en/" + name + ".json").value_or(Json())["text"]; }

TEST(DataTables, EveryRowReadsAndTheRowsThatCodeNamesExist) {
    Modules::reset();
    const Connection watch =
        Log::watch([](Log::Level level, std::string_view line) { EXPECT_NE(level, Log::Level::Error) << line; });
    LoadMatchTables();
    for (int id : {0, 700009, 700010, 700011, 700012, 700013, 700015, 700016, 700017, 700021, 700025, 700113, 700114})
        EXPECT_TRUE(GetBuff(id)) << id;
    for (int id = 700100; id <= 700110; ++id) EXPECT_TRUE(GetBuff(id)) << id;
    for (int id : {700026, 700027, 700028, 700029, 1000201, 1000401, 1000601}) EXPECT_GT(BuffData().at(id).cd, 0) << id;
    for (int id : {4001, 4004, 5001, 5018, 5019, 5026, 10002, 10007}) EXPECT_TRUE(GetMapItems(id)) << id;
    for (int raids = 6001000; raids <= 6001010; ++raids) EXPECT_FALSE(GetRaidsAwardList(raids).empty()) << raids;
    EXPECT_EQ(MapLevelsCount(6001000), 4);
    EXPECT_TRUE(ExpConverToLevelInfo(0));
    EXPECT_FALSE(GetFirstAwardsArray().empty());
}

TEST(DataTables, EveryHeroHasLevelsASkillAndEnoughGrowUpsForTheLongestDungeon) {
    const auto camp = table("pveCamp", "weaponId");
    const Json growTexts = texts("growup"), maxima = ReadData("config").value()["hero"];
    for (const auto& [gun, records] : G_GameDebugData::PveGuns()) {
        SCOPED_TRACE(gun);
        const Json& levels = camp.at(gun)["levelData"];
        const Json& top = levels[levels.size() - 1];
        EXPECT_GT(top["damage"].asInt(), levels[0]["damage"].asInt());
        EXPECT_LE(top["damage"].asInt(), maxima["MaxDamage"].asInt());
        EXPECT_LE(top["hp"].asInt(), maxima["MaxHp"].asInt());
        EXPECT_TRUE(texts("skill").has(camp.at(gun)["skillId"].toText() + "_n"));

        int picks = 0;
        for (const auto& [id, grow] : AllGrowData()) {
            EXPECT_TRUE(growTexts.has(std::to_string(id) + "_d")) << id;
            if (grow.Fits(gun)) picks += grow.maxPicks;
        }
        EXPECT_GE(picks, MapLevelsCount(6001010) + 3);
    }
}

TEST(DataTables, EveryPieceOfEquipmentCanBeStrengthenedAndRaised) {
    const auto list = table("equip/list", "id"), costs = table("equip/cost", "group"),
               bases = table("equip/baseProps", "id"), growth = table("equip/strengthenLevels", "group"),
               suits = table("equip/suitPower", "id"), power = table("powerTypes", "type");
    const Json names = texts("equip");
    for (const auto& [id, row] : list) {
        SCOPED_TRACE(id);
        const size_t maxLv = row["maxLv"].asInt();
        const int next = row["converId"].asInt();
        const Json& base = bases.at(row["baseProp"].asInt());
        EXPECT_EQ(id / 10000 % 10, row["location"].asInt());
        EXPECT_EQ(id % 10, row["quality"].asInt());
        EXPECT_TRUE(names.has(row["nameId"].toText()));
        EXPECT_EQ(costs.at(row["cost"].asInt())["array"].size(), maxLv + (next != 0));
        EXPECT_GE(growth.at(base["strengthGroup"].asInt())["array"].size(), maxLv);
        EXPECT_TRUE(power.contains(base["type"].asInt()));
        EXPECT_TRUE(row["suitId"].asInt() < 0 || suits.contains(row["suitId"].asInt()));
        if (!next) continue;
        EXPECT_EQ(list.at(next)["baseProp"], base["converId"]);
        EXPECT_LT(row["converLv"].asInt(), list.at(next)["maxLv"].asInt());
    }
    EXPECT_TRUE(list.contains(10011001));
    for (const auto& [raids, dungeon] : MapRaidsData()) {
        for (const RaidsAward& award : dungeon.awards) EXPECT_TRUE(list.contains(award.id)) << award.id;
    }
}

TEST(DataTables, EveryBattleHeroHasItsCampRows) {
    const auto heroes = table("pvpHero", "goodsId"), skills = table("pvpHeroSkillId", "heroId");
    for (const ModelEntry& hero : G_GameDebugData::BattleBrawler()) {
        EXPECT_TRUE(heroes.contains(hero.id));
        EXPECT_TRUE(texts("battleSkill").has(skills.at(hero.id)["skillId"][0].toText() + "_n"));
    }
    for (const auto& [id, row] : table("pvpProp", "goodsId")) EXPECT_TRUE(BattleProps(id) && GetMapItems(id)) << id;
}

TEST(DataTables, ATrialIsCalledAsTheWeaponThatItLends) {
    constexpr int FirstTrial = 500001, LastTrial = 500019, TrialToWeapon = 490000;
    const Json trials = texts("prop"), weapons = texts("weapon");
    for (int trial = FirstTrial; trial <= LastTrial; ++trial) {
        const std::string weapon = weapons[fmt::format("{}_n", trial - TrialToWeapon)].toText();
        EXPECT_EQ(trials[fmt::format("{}_n", trial)].toText(), weapon + " Trial");
    }
}

} // namespace
