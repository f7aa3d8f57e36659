#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ControllerMessages.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/overhead/BrawlerPersonalBarrage.h"
#include "tests/game/hub/HubTest.h"

namespace {

class HubPlayersTest : public HubTest {
protected:
    HubPlayersTest() { enterLobby(); }

    // What the brawler really wears, whatever its record says; 0 for nothing.
    static int gunOf(int64_t userId) {
        const auto* gunC = G_SlotUtility::GetElementComponent(brawler(userId)->Slot(), G_ELEMENT_TYPES::Gun);
        return gunC ? gunC->data.As<element::Gun>()->id : 0;
    }
    static int64_t modelOf(int64_t userId) {
        const auto* skinC = G_SlotUtility::GetElementComponent(brawler(userId)->Slot(), G_ELEMENT_TYPES::Brawler);
        return skinC ? skinC->data.As<element::Brawler>()->modelId : 0;
    }
    void change(int64_t userId, int heroId, int gunId) {
        record::PlayerSceneInfo info = player(userId);
        info.heroId = heroId;
        info.weaponSkinId = gunId;
        deliver(GC_ADD_PLAYER_SCENE{.players = {info}});
    }
};

TEST_F(HubPlayersTest, PlayersComeAndGoAndAFullListKeepsTheOwnBrawler) {
    const BrawlerPrefab* self = brawler(Me);
    ASSERT_TRUE(self);
    EXPECT_EQ(self->toWorld({}), Director::center());

    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, {800, 600})}});
    EXPECT_TRUE(shown("Hazel"));
    deliver(GC_ADD_PLAYER_SCENE{.isAll = 1, .players = {player(Me, {500, 500}), player(Bram)}});
    EXPECT_FALSE(brawler(Hazel));
    EXPECT_TRUE(brawler(Bram));
    EXPECT_EQ(brawler(Me), self);
    EXPECT_EQ(placeOf(Me), Entrance);

    deliver(GC_PLAYER_LEAVE_SCENE{Bram});
    deliver(GC_SCENE_MOVE{Bram, 1, 1});
    deliver(GC_SEND_EXPRESSION{Bram, "1"});
    EXPECT_FALSE(brawler(Bram));
}

TEST_F(HubPlayersTest, AnotherPlayerWalksThroughEachWaypointAndStops) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, {800, 600})}});
    const std::vector<Vec2> waypoints{{1000, 600}, {1000, 700}, {900, 700}};
    for (const Vec2 to : waypoints) {
        deliver(GC_SCENE_MOVE{Hazel, to.x, to.y});
        deliver(GC_SCENE_MOVE{Hazel, to.x, to.y});
        deliver(GC_SCENE_MOVE{Me, to.x, to.y});
    }
    EXPECT_EQ(brawler(Hazel)->GetComponent<component::MoveToLine>()->array.size(), 3u);

    wait(0.25f);
    EXPECT_NEAR(placeOf(Hazel).x, 900, 7);
    for (const Vec2 to : waypoints) EXPECT_TRUE(waitUntil([&] { return placeOf(Hazel) == to; }, 0.3f));
    wait(0.5f);
    EXPECT_EQ(placeOf(Hazel), waypoints.back());
    EXPECT_EQ(placeOf(Me), Entrance);
}

TEST_F(HubPlayersTest, TheOwnPlaceIsReportedEveryFiftiethUpdateWhenItHasChanged) {
    frames(48);
    EXPECT_TRUE(sent<CG_SCENE_MOVE>().empty());
    frames(101);
    ASSERT_EQ(sent<CG_SCENE_MOVE>().size(), 1u);

    // Down the road, until the water stops it.
    controller::post(controller::MoveStickUpdate{{0, -1}, 1.5f * Pi});
    frames(200);
    EXPECT_NEAR(placeOf(Me).y, 210, 25);
    EXPECT_EQ(brawler(Me)->toWorld({}), Director::center());
    const auto reports = sent<CG_SCENE_MOVE>();
    ASSERT_EQ(reports.size(), 3u);
    EXPECT_NEAR(reports[1].y, Entrance.y - 400 * 50 / 60.f, 1);
    EXPECT_EQ(reports[2].isFirst, 0);
}

TEST_F(HubPlayersTest, AListOfOneChangesHeroAndGunAlsoBackAgain) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel)}});
    const int64_t first = modelOf(Hazel);
    change(Hazel, 2, 10021);
    EXPECT_EQ(gunOf(Hazel), 10021);
    change(Hazel, 5, 10024);
    EXPECT_EQ(gunOf(Hazel), 10024);
    EXPECT_NE(modelOf(Hazel), first);

    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel), player(Bram)}});
    EXPECT_NE(modelOf(Hazel), first);

    change(Hazel, 999, 999);
    frames(2);
    EXPECT_EQ(modelOf(Hazel), 0);
    EXPECT_EQ(gunOf(Hazel), 0);
}

TEST_F(HubPlayersTest, WhoTakesAnotherNameBearsItAtOnce) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel)}});
    record::PlayerSceneInfo renamed = player(Hazel);
    renamed.nickname = "Nutty";
    deliver(GC_ADD_PLAYER_SCENE{.players = {renamed}});
    frames(2);
    EXPECT_TRUE(shown("Nutty"));
    EXPECT_FALSE(shown("Hazel"));
    EXPECT_EQ(brawler(Hazel)->Data().Name(), "Nutty") << "for the menu that a tap opens";
}

TEST_F(HubPlayersTest, OnlyAnAcceptedChangeReachesTheOwnBrawler) {
    const int64_t first = modelOf(Me);
    deliver(GC_SET_USER_WEAPON{.errMsg = "ServerBusy", .weaponId = 10022});
    deliver(GC_SET_USER_HERO{.errMsg = "InvalidRequest", .heroId = 4});
    EXPECT_EQ(gunOf(Me), 10024);
    EXPECT_EQ(modelOf(Me), first);
    EXPECT_TRUE(toasted("InvalidRequest"));

    deliver(GC_SET_USER_WEAPON{.weaponId = 10022});
    deliver(GC_SET_USER_HERO{.heroId = 4});
    UserInfo::SetForce(777);
    EXPECT_EQ(gunOf(Me), 10022);
    EXPECT_NE(modelOf(Me), first);
    EXPECT_EQ(UserInfo::getHeroId(), 4);
    EXPECT_EQ(brawler(Me)->Data().Power(), 777);
    EXPECT_TRUE(shown("#head_4.png"));
}

TEST_F(HubPlayersTest, LeavingTheLobbyLeavesNothingBehind) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel)}});
    Director::replaceScene(std::make_shared<Scene>());
    frames(2);
    clearSent();
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Bram)}});
    wait(4);
    EntityManager::Sweep();
    EXPECT_EQ(EntityManager::EntityCount(), 0u);
    EXPECT_FALSE(MVC::HasQueue(G_GameDefined::MsgHead::Controller));
    EXPECT_TRUE(sent().empty());
}

TEST_F(HubPlayersTest, WhatAPlayerSaysStandsThereAsTypedUntilTheNextWordsOrTenSeconds) {
    auto* bubble =
        G_SlotUtility::GetElement<BrawlerPersonalBarrage>(brawler(Me)->Slot(), G_ELEMENT_TYPES::PersonalBarrage);
    bubble->SetDescLabel("<div fontsize=400>Hi");
    wait(5);
    EXPECT_TRUE(shownPart("fontsize=400>Hi"));
    bubble->SetDescLabel("Bye");
    wait(9);
    EXPECT_TRUE(shownPart("Bye"));
    EXPECT_FALSE(shownPart("Hi"));
    wait(2);
    EXPECT_FALSE(shownPart("Bye"));
}

} // namespace
