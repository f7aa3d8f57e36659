#include "app/events/GameEvents.h"
#include "app/i18n/i18n.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/MapPrefab.h"
#include "game/prefab/map/equipment/MapDropItem.h"
#include "game/prefab/map/exp/MapAllExp.h"
#include "game/tables/GameData.h"
#include "tests/game/dungeon/DungeonTest.h"

namespace {
class RoomTest : public DungeonTest {
protected:
    static constexpr Vec2 InTheDoor{690, 1040};
    static constexpr Vec2 BeforeTheDoor{690, 850};

    void standAt(Vec2 point, int64_t userId = Me) {
        EntityManager::GetBrawlerEntity(userId)->Get<component::Point>()->Set(point);
        frames(3);
    }

    size_t count(std::string_view name) const {
        const auto all = nodes();
        return std::count_if(all.begin(), all.end(), [name](const Node* node) { return node->name() == name; });
    }

    static record::MapItem drop(std::string itemType, int id) {
        return {.id = id, .x = 675, .y = 200, .itemType = std::move(itemType)};
    }
};

TEST_F(RoomTest, ARebuiltRoomLeavesNothingOfTheFormerOne) {
    enter();
    wait(2);
    const auto& roots = G_GameDefined::slots();
    const auto things = [&] { return roots.PrefabRoot->children().size() + roots.BodyRoot->children().size(); };
    const size_t before = things();
    EventManager::dispatchEvent(GameOpenDoor{});
    game().MapPrefab()->Endless();
    game().MapPrefab()->UpdateMap(*game().MapInfo());
    frames();
    EXPECT_EQ(count("exitDoor"), 1u);
    EXPECT_EQ(count("overDoor"), 0u);
    EXPECT_EQ(things(), before);
}

TEST_F(RoomTest, TheOpenDoorAsksUntilItIsAnsweredAndAgainAfterARefusal) {
    enter();
    wait(1);
    standAt(InTheDoor);
    EXPECT_TRUE(sent<CG_NEXT_LEVEL>().empty()) << "it is closed";
    for (int i = 0; i < 2; ++i) EventManager::dispatchEvent(GameOpenDoor{});
    EXPECT_EQ(count("portal"), 1u);
    frames(3);
    standAt(BeforeTheDoor);
    standAt(InTheDoor);
    wait(3);
    EXPECT_EQ(sent<CG_NEXT_LEVEL>().size(), 2u);

    deliver(GC_NEXT_LEVEL{.errorCode = 1});
    wait(4);
    EXPECT_EQ(sent<CG_NEXT_LEVEL>().size(), 2u);
    standAt(BeforeTheDoor);
    standAt(InTheDoor);
    EXPECT_EQ(sent<CG_NEXT_LEVEL>().size(), 3u);

    deliver(GC_SYN_BATTLE_ROOM{.levelId = game().Level()});
    deliver(nextLevel(game().Level()));
    EXPECT_TRUE(game().IsRuning()) << "a late answer to the former door";
    deliver(nextLevel(2));
    EXPECT_TRUE(isIn("GameNextLoadView"));
}

TEST_F(RoomTest, WhoStandsInTheDoorReadsWhoIsAwaited) {
    enter({hero(), hero(Partner)});
    wait(1);
    EventManager::dispatchEvent(GameOpenDoor{});
    frames(3);
    standAt(InTheDoor);
    EXPECT_FALSE(shown("partnerNews"));
    wait(3.2F);
    EXPECT_TRUE(shownPart("Waiting for"));
    standAt(BeforeTheDoor);
    wait(5);
    EXPECT_FALSE(shown("partnerNews")) << "the door goes on asking, but nobody waits";
}

TEST_F(RoomTest, AnUnknownRoomIsABareOneWithAClosedDoor) {
    enter();
    EventManager::dispatchEvent(GameOpenDoor{});
    GC_NEXT_LEVEL next = nextLevel(2);
    next.mapId = 77;
    goToRoom(next);
    EXPECT_TRUE(logged("there is no map 77"));
    EXPECT_EQ(game().MapPrefab()->Id(), 10014);
    EXPECT_EQ(count("exitDoor"), 1u);
    EXPECT_EQ(count("portal"), 0u);
}

TEST_F(RoomTest, DropsLandBeforeTheyFlyAndAllOfThemCount) {
    enter();
    deliver(
        GC_ADD_EQUIP{.items = {drop("equip", 10011012), drop("potion", 1), drop("weapon", 10017), drop("equip", 7)}});
    deliver(GC_ADD_EQUIP{});
    deliver(GC_SYN_PICKUP_EQUIPS{.equipId = {1, 2}});
    EventManager::dispatchEvent(GameExpDropOut{.point = {500, 300}, .count = 4});
    EXPECT_EQ(game().SyncData().equipSize, 6);
    game().Flow(G_GameDefined::CleanTaskTypes::Clean);

    wait(1.4);
    picture("drops");
    EXPECT_TRUE(shown(i18n::GunInfo(10017).name + i18n::text("fragment")));
    EXPECT_EQ(standIns(), Names{});
    EXPECT_TRUE(sent<CG_PVE_BATTLE_BUFF>().empty());
    ASSERT_TRUE(waitUntil([&] { return !sent<CG_PVE_BATTLE_BUFF>().empty(); }, 2));
    EXPECT_EQ(findOfType<MapDropItem>(), nullptr);
}

TEST_F(RoomTest, OnlyTheFirstListOfThisLevelCollectsTheExperience) {
    enter();
    const auto& steps = heard<GameCleanTask>();
    const auto reported = [&] {
        return std::count_if(steps.begin(), steps.end(), [](const auto& step) { return step.exp == 30; });
    };
    EventManager::dispatchEvent(GameExpDropOut{.point = {500, 300}, .count = 3});
    game().Flow(G_GameDefined::CleanTaskTypes::Clean);
    deliver(GC_PVE_BATTLE_BUFF{.levelId = game().Level() + 1, .choiseExp = 99});
    wait(2.2);
    EXPECT_EQ(sent<CG_PVE_BATTLE_BUFF>().size(), 2u);
    EXPECT_EQ(count("expBall"), 3u);

    for (const int exp : {30, 99}) {
        deliver(GC_PVE_BATTLE_BUFF{.levelId = game().Level(), .choiseExp = exp});
        wait(1.5);
    }
    EXPECT_EQ(count("expBall"), 0u);
    EXPECT_EQ(reported(), 1);
    EXPECT_EQ(game().MapAllExp().Exp(), 30);
}

TEST_F(RoomTest, ANewLevelEndsThePickUpOfTheFormer) {
    enter();
    EventManager::dispatchEvent(GameExpDropOut{.point = {500, 300}, .count = 3});
    game().Flow(G_GameDefined::CleanTaskTypes::Clean);
    frames(2);
    goToRoom(nextLevel(2));
    clearSent();
    wait(3);
    EXPECT_EQ(count("expBall"), 0u);
    EXPECT_TRUE(sent<CG_PVE_BATTLE_BUFF>().empty());
}
TEST_F(RoomTest, TheLastDoorEndsTheRunOnceWhoeverStepsIn) {
    start.gameType = G_GameDefined::GameTypes::M_Dungeon;
    start.levelId = G_Utility::MapLevelsCount(Forest);
    enter({hero(), hero(Partner)});
    EventManager::dispatchEvent(GameOpenDoor{});
    standAt(InTheDoor - Vec2{200, 0}, Partner);
    EXPECT_FALSE(game().IsRuning());
    standAt(InTheDoor - Vec2{200, 0});
    EXPECT_EQ(sent<CG_FINISH_NOW>().size(), 1u);
    EXPECT_TRUE(sent<CG_NEXT_LEVEL>().empty());
}

} // namespace
