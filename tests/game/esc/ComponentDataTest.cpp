#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Json.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/tables/GameData.h"
#include "game/utility/RandomSpec.h"
#include "tests/support/MatchTest.h"

namespace {

using namespace component;

class ComponentDataTest : public MatchTest {
protected:
    void add(std::string_view list) {
        ComponentArray array;
        const Json entries = Json::parse(list).value();
        for (const Json& entry : entries.items()) array.push_back(ReadComponentData(entry));
        G_ComponentFactory::AddComponentArrayByData(array, prefab->Entity());
    }
    template <class T>
    T& get() {
        return *prefab->GetComponent<T>();
    }

    std::shared_ptr<TestPrefab> prefab = spawn();
};

TEST_F(ComponentDataTest, ValuesArriveInTheirComponentsUnits) {
    add(R"([{"type": 76, "angle": 90, "number": 2}, {"type": 75, "rad": 0.5, "r": 80, "number": 4, "radOffset": 1},
            {"type": 51, "id": 7, "space": 2}, {"type": 70}, {"type": 53, "id": 9}, {"type": 46, "endRange": 30},
            {"type": 41, "array": [{"v": 5, "a": 1, "duration": 0.5}, {"a": -1, "duration": 2}]},
            {"type": 72, "lineArray": [{"space": 25, "lineCount": 3, "rad": 0.5}]}])");

    EXPECT_FLOAT_EQ(get<SectorSpreadLauncher>().rad, Pi / 2);
    EXPECT_EQ(get<AnnularLauncher>().moveRadOffset, 1);
    EXPECT_EQ(get<AnnularLauncher>().offsetRad, 0);
    EXPECT_EQ(get<TimFission>().temp, 2);
    EXPECT_EQ(get<FixedLauncher>().spreadCount, 1);
    EXPECT_EQ(get<SwallowBullet>().explode, 9);
    EXPECT_EQ(get<Chaser>().endRange, 30);
    EXPECT_EQ(get<UniformSpeed>().array.at(0).duration, 0.5f);
    EXPECT_EQ(get<UniformSpeed>().array.at(1).v, std::nullopt);
    EXPECT_EQ(get<LineLauncher>().lineArray.at(0).lineCount, 3);
}

TEST_F(ComponentDataTest, TheFirstOfATypeWinsAndFaultyEntriesStopNothing) {
    add(R"([{"type": 45, "range": 500}, {"type": 17, "delay": 0}, {"type": 9999}, {"type": -1},
            {"type": 45, "range": 100}, {"type": 44}])");

    EXPECT_EQ(get<Ejection>().range, 500);
    EXPECT_EQ(prefab->GetComponent<Delay>(), nullptr);
    EXPECT_NE(prefab->GetComponent<Through>(), nullptr);
    EXPECT_TRUE(logged("CreateComponentByData(data) fail! type: 17"));
    EXPECT_TRUE(loggedErrors().empty());
}

TEST_F(ComponentDataTest, LateStartersAreHeldBackEvenFromALaterList) {
    add(R"([{"type": 38, "array": [{"type": 71, "delay": 0.5}, {"type": 44, "delay": 1}]}, {"type": 71}])");
    add(R"([{"type": 44}, {"type": 74}])");

    EXPECT_FALSE(get<SpreadLauncher>().IsEnable());
    EXPECT_FALSE(get<Through>().IsEnable());
    EXPECT_TRUE(get<ChopLauncher>().IsEnable());
}

TEST_F(ComponentDataTest, ALauncherEntryKeepsItsGoodElements) {
    const auto launcher = ReadLauncherData(*Json::parse(R"({"id": 3, "data": {"type": 4, "range": [5, 5], "speed": "7",
        "explode": {"id": 5, "out": false}, "elementArray": [
            {"type": 4, "id": 1, "r": 8, "size": {"w": 1, "h": 2}, "offset": {"x": 3, "y": 4}},
            {"type": 4, "id": 2}, {"type": 12, "offset": {}}, {"type": 15}, {"type": 14}, {"type": 3},
            {"type": 5, "offset": {}}]}})"));

    ASSERT_TRUE(launcher);
    const BulletData& data = *launcher->data;
    ASSERT_EQ(data.elementArray.size(), 2u);
    const auto* bullet = FindElement<element::Bullet>(data.elementArray);
    EXPECT_EQ(bullet->r, 8);
    EXPECT_FALSE(bullet->size);
    EXPECT_EQ(bullet->offset, Vec2(3, 4));
    EXPECT_EQ(FindElement<element::FixedBullet>(data.elementArray)->bitmaskType, element::PassesWalls);
    EXPECT_EQ(data.explode->out, false);
    EXPECT_EQ(data.explode->probability, std::nullopt);
    EXPECT_EQ(G_Utility::ParseRandom(data.range), 5);
    EXPECT_EQ(G_Utility::ParseRandom(data.speed), 7);
    EXPECT_FALSE(ReadLauncherData(*Json::parse(R"({"id": 3})")));
}

TEST_F(ComponentDataTest, EveryPackagedLauncherCanBeBuilt) {
    const std::optional<Json> list = G_Utility::ReadData("launcherData");
    ASSERT_TRUE(list && list->size() > 0);
    for (const Json& entry : list->items()) {
        const auto launcher = ReadLauncherData(entry);
        ASSERT_TRUE(launcher);
        G_ComponentFactory::AddComponentArrayByData(launcher->componentArray, spawn()->Entity());
        G_ComponentFactory::AddComponentArrayByData(launcher->data->componentArray, spawn()->Entity());
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
    EXPECT_FALSE(logged("fail!"));
}

TEST_F(ComponentDataTest, CarriedItemsReplaceTheirKindAndALevelIsToldOnce) {
    auto& items = prefab->AddComponent<EquipItems>();
    std::vector<int> told;
    items.callFunc = [&](int level) { told.push_back(level); };

    items.PickUp({.id = 1, .type = 3});
    items.PickUp({.id = 2, .type = 3});
    items.PickUpProp({.id = 5019, .type = 12, .count = 2});
    items.PickUpProp({.id = 5021, .type = 12});
    items.OnUpdateLv(3);
    items.OnUpdateLv(3);

    EXPECT_EQ(items.GetItem(3)->id, 2);
    EXPECT_EQ(items.GetItem(4), nullptr);
    EXPECT_EQ(items.GetProp(5019)->count, 2);
    EXPECT_EQ(told, std::vector{3});
}

TEST_F(ComponentDataTest, EveryThrowIsTold) {
    auto& user = prefab->AddComponent<UseProp>();
    int throws = 0;
    prefab->AddComponent<StateSender>().SetCallFunc(
        [&](AllStateIndex state, bool enable) { throws += state == AllStateIndex::Throw && enable; });

    user.Throw({.id = 5019, .zoneX = 100, .zoneY = 200});
    ASSERT_NE(user.prop, nullptr);
    EXPECT_EQ(user.targerPoint, Vec2(100, 200));
    user.Throw({.id = 1});

    EXPECT_EQ(user.prop, nullptr);
    EXPECT_EQ(throws, 2);
}

} // namespace
