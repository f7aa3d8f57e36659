#include "game/tables/GameData.h"

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Modules.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/tables/MtRandom.h"
#include "tests/support/StageTest.h"

namespace {

using namespace G_Utility;

class GameDataTest : public StageTest {
protected:
    GameDataTest() { Files::setSearchPaths({Files::writableFolder()}); }
    ~GameDataTest() override { Files::resetSearchPaths(); }
    void give(const std::string& table, std::string_view text) { Files::write("data/prod/" + table + ".json", text); }
};

TEST_F(GameDataTest, TheReviewSetOverridesOnlyTheFilesItHas) {
    give("equip/list", "1");
    give("config", "2");
    Files::write("data/audit/equip/list.json", "3");
    EXPECT_EQ(ReadData("equip/list")->asInt(), 1);
    EXPECT_EQ(ReadData("equip/list", true)->asInt(), 3);
    EXPECT_EQ(ReadData("config", true)->asInt(), 2);
    EXPECT_FALSE(ReadData("absent"));
    EXPECT_TRUE(logged("G_Utility.ReadData(absent) fail!"));
}

TEST_F(GameDataTest, AWrongRowIsNamedAndTheOthersStand) {
    give("buff", R"([{"id": 1, "duration": 1}, {"id": 2, "array": [{"type": 2, "stack": 1, "sign": 1, "value": 0.5}]},
                     {"id": 3, "forever": "no"}, {"id": 1, "duration": 2}])");
    give("grow", "{}");
    give("map_items", "[{");
    EXPECT_EQ(BuffData().size(), 1u);
    EXPECT_EQ(GetBuff(1)->duration, 2);
    EXPECT_TRUE(GetBuff(1)->forever);
    EXPECT_TRUE(logged("buff, row 2 (id 2): \"array.order\""));
    EXPECT_TRUE(logged("buff, row 3 (id 3): \"forever\""));
    EXPECT_EQ(GetGrowData(1), nullptr);
    EXPECT_EQ(GetMapItems(4001), nullptr);
    EXPECT_EQ(MapLevelsCount(6001001), 0);
}

TEST_F(GameDataTest, AChangedFileIsSeenAfterTheRestart) {
    give("grow", R"([{"id": 1, "type": 2}])");
    EXPECT_EQ(GetGrowData(1)->type, 2);
    give("grow", R"([{"id": 1, "type": 101}])");
    G_GAME_CONFIG::SetMapSize({1350, 1150});
    EXPECT_EQ(GetGrowData(1)->type, 2);
    Modules::reset();
    EXPECT_EQ(GetGrowData(1)->type, 101);
    EXPECT_EQ(G_GAME_CONFIG::MAP_SIZE(), Size());
}

TEST_F(GameDataTest, LevelsPastTheLastStartOver) {
    give(
        "mapShowGroups",
        R"([{"raids": 7, "awards": [{"id": 40}], "levels": [{"lv": 0}, {"lv": 1, "visible": true}, {"lv": 2}, {"lv": 3}]},
                              {"raids": 8, "levels": [{"lv": 0}]}])");
    EXPECT_EQ(MapLevelsCount(7), 3);
    for (const auto& [level, shown] : std::map<int, bool>{{1, true}, {3, false}, {4, true}, {5, false}, {6, true}}) {
        EXPECT_EQ(LvIsShowGroup(7, level), shown) << level;
    }
    EXPECT_FALSE(LvIsShowGroup(8, 1));
    EXPECT_FALSE(LvIsShowGroup(9, 1));
    EXPECT_EQ(GetAwardById(40)->raids, 7);
    EXPECT_EQ(GetAwardById(41), nullptr);
}

TEST_F(GameDataTest, ExperienceRewardsAndPropsFindTheirRows) {
    give("growUpExp", R"([{"level": 1, "min": 5}, {"level": 2, "min": 10}, {"level": 3, "min": 20}])");
    EXPECT_EQ(ExpConverToLevelInfo(4), nullptr);
    EXPECT_EQ(ExpConverToLevelInfo(10)->level, 2);
    EXPECT_EQ(ExpConverToLevelInfo(20), nullptr);

    give(
        "firstPayAward",
        R"([{"index": 1, "goodsId": 12, "goodsType": 33, "goodsNum": 1}, {"index": 2, "goodsId": 0, "goodsType": 2, "goodsNum": 9}])");
    EXPECT_EQ(GetFirstAwardById(ItemType::EQUIP, 12345, 1)->index, 1);
    EXPECT_EQ(GetFirstAwardById(ItemType::GOLD, 77, 9)->index, 2);
    EXPECT_EQ(GetFirstAwardById(ItemType::GOLD, 77, 8), nullptr);

    EXPECT_EQ(BattleProps(5026)->duration, 10);
    EXPECT_EQ(BattleProps(5020), nullptr);
}

TEST(MtRandom, GivesTheSameNumbersEverywhere) {
    EXPECT_EQ(MtRandom::Run(5489, 100), 64);
    EXPECT_EQ(MtRandom::Run(0, 10), 6);
    EXPECT_EQ(MtRandom::Run(1, 1000), 845);
    EXPECT_EQ(MtRandom::Run((1ull << 32) + 1, 1000), 845);
    EXPECT_EQ(MtRandom::Run(1, 0), 0);
}

} // namespace
