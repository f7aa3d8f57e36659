#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/MainBrawlerModel.h"
#include "game/prefab/launcher/BaseLauncherPrefab.h"
#include "game/prefab/launcher/GunSkin.h"
#include "tests/game/hub/HubTest.h"

namespace {

class HubFiguresTest : public HubTest {
protected:
    HubFiguresTest() { enterLobby(); }

    static std::string animationOf(int64_t userId) {
        return std::string(BrawlerBaseModel::Of(brawler(userId)->Entity())->Spine().currentAnimation());
    }
    void changeHero(int64_t userId, int heroId) {
        record::PlayerSceneInfo info = player(userId);
        info.heroId = heroId;
        deliver(GC_ADD_PLAYER_SCENE{.players = {info}});
    }
};

TEST_F(HubFiguresTest, APlayerDancesUntilTheNextWalkAndPutsTheGunAway) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, {800, 600})}});
    frames(2);
    const auto gunShows = [] {
        const auto* gun = G_SlotUtility::GetElement<BaseLauncherPrefab>(brawler(Hazel)->Slot(), G_ELEMENT_TYPES::Gun);
        return gun->Skin().isVisible();
    };
    for (const int dance : {9002, 9003}) {
        deliver(GC_SEND_EXPRESSION{Hazel, std::to_string(dance)});
        wait(0.3f);
        EXPECT_EQ(animationOf(Hazel), fmt::format("dance_{}", dance));
        EXPECT_FALSE(gunShows());
    }
    picture("dance");
    deliver(GC_SEND_EXPRESSION{Hazel, "1"});
    changeHero(Hazel, 5);
    EXPECT_EQ(animationOf(Hazel), "dance_9003") << "an unknown dance or another hero ends none";

    deliver(GC_SCENE_MOVE{Hazel, 900, 600});
    frames(3);
    EXPECT_EQ(animationOf(Hazel), "run");
    EXPECT_TRUE(gunShows());
    changeHero(Hazel, 2);
    EXPECT_EQ(animationOf(Hazel), "run");
    wait(0.5f);
    EXPECT_EQ(animationOf(Hazel), "await");
}

TEST_F(HubFiguresTest, TheLightSkinKeepsTheStatesItself) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, {800, 600})}});
    BrawlerPrefab& hazel = *brawler(Hazel);
    G_SlotUtility::RemoveElementArray(hazel.Slot(), G_ELEMENT_TYPES::Brawler);
    G_SlotUtility::AddElement(MainBrawlerModel::RecordOf(100002), hazel.Slot());
    frames(2);
    EXPECT_EQ(animationOf(Hazel), "await");
    hazel.Dance(9002);
    frames(2);
    EXPECT_EQ(animationOf(Hazel), "dance_9002");
    EXPECT_FALSE(hazel.Data().HasState(AllStateIndex::Await));
    deliver(GC_SCENE_MOVE{Hazel, 900, 600});
    frames(3);
    EXPECT_EQ(animationOf(Hazel), "run");
    EXPECT_FALSE(hazel.Data().HasState(AllStateIndex::Dance));
    wait(0.5f);
    EXPECT_EQ(animationOf(Hazel), "await");
}

TEST_F(HubFiguresTest, ATapOnAnotherPlayerOpensTheMenuBesideTheFigureAndInvites) {
    for (const float side : {-300.f, 500.f}) {
        deliver(GC_ADD_PLAYER_SCENE{.isAll = 1, .players = {player(Hazel, Entrance + Vec2{side, -80})}});
        frames(2);
        const Vec2 feet = brawler(Hazel)->toWorld(Vec2{});
        tapAt(feet + Vec2{0, 40});
        wait(0.6f);
        picture(side < 0 ? "menu_left" : "menu_right");
        ASSERT_TRUE(shown("invite"));
        const Rect button = find("invite")->worldBox();
        EXPECT_TRUE((Rect{{}, Director::size()}.contains(button.center())));
        EXPECT_GT(std::abs(button.center().x - feet.x), 100);
        tapAt({5, 5});
        frames(2);
        EXPECT_FALSE(shown("invite"));
    }
    for (const AnyMessage& answer : {AnyMessage(GC_ACCEPT_FRIEND_FAIL{"PlayerAway"}), AnyMessage(teamWithHazel())}) {
        clearSent();
        tapAt(brawler(Hazel)->toWorld(Vec2{0, 40}));
        wait(0.6f);
        tap("invite");
        ASSERT_EQ(sent<CG_INVITE_PLAYER_MATCH>().size(), 1u);
        EXPECT_EQ(sent<CG_INVITE_PLAYER_MATCH>()[0].userId, Hazel);
        EXPECT_TRUE(shown("InvitationSent"));
        deliver(answer);
        frames(2);
        EXPECT_FALSE(shown("InvitationSent"));
    }
    EXPECT_TRUE(toasted("PlayerAway"));
}

TEST_F(HubFiguresTest, AThumbSteersWhereAnotherPlayerStandsAndATapMeansHimAlone) {
    using G_GameDefined::TriggerTypes::Dungeon;
    wait(2);
    const Vec2 onStick{150, 150};
    const Node& sign = *find("sign" + std::to_string(Dungeon));
    const Vec2 place = brawler(Me)->parent()->toLocal(onStick);
    deliver(GC_ADD_PLAYER_SCENE{
        .players = {player(Hazel, place - Vec2{0, 40}),
                    player(Bram, brawler(Me)->parent()->toLocal(sign.worldBox().center()) - Vec2{0, 40})}});
    frames(2);
    for (const bool isMouse : {false, true}) {
        takeMouse(isMouse);
        const Vec2 before = placeOf(Me);
        drag(onStick, onStick + Vec2{0, 20}, 0.5f);
        EXPECT_GT(placeOf(Me).y, before.y + 20);
        EXPECT_FALSE(shown("invite"));
        standAt(Entrance);
    }
    takeMouse(false);
    const Vec2 before = placeOf(Me);
    tapAt(brawler(Bram)->toWorld(Vec2{0, 40}));
    wait(1);
    EXPECT_TRUE(shown("invite"));
    EXPECT_EQ(placeOf(Me), before) << "the portal below isn't meant";
}

TEST_F(HubFiguresTest, TheMenuAndTheOwnCardLeadToThePlayersProfile) {
    deliver(GC_ADD_PLAYER_SCENE{.players = {player(Hazel, Entrance + Vec2{200, 0})}});
    frames(2);
    tapAt(brawler(Hazel)->toWorld(Vec2{0, 40}));
    wait(0.6f);
    for (const auto& [button, userId] : {std::pair("profile", Hazel), {"ownCard", Me}}) {
        tap(button);
        wait(0.6f);
        ASSERT_FALSE(sent<CG_GET_USER_INFO>().empty());
        EXPECT_EQ(sent<CG_GET_USER_INFO>().back().userId, userId);
        deliver(GC_USER_INFO{{.userId = userId}});
        tap("close");
    }
}

TEST_F(HubFiguresTest, AnInvitationIsAcceptedOrDeclined) {
    for (const std::string_view answer : {"back", "agree"}) {
        deliver(GC_RECEIVE_INVITE_FRIEND_MATCH{.userId = Hazel, .userName = "Hazel", .sceneId = 7});
        wait(0.6f);
        tap(answer);
        frames(2);
    }
    ASSERT_EQ(sent<CG_REFUSE_INVITED_MATCH>().size(), 1u);
    ASSERT_EQ(sent<CG_ACCEPT_INVITED_MATCH>().size(), 1u);
    EXPECT_EQ(sent<CG_ACCEPT_INVITED_MATCH>()[0].userId, Hazel);
    EXPECT_EQ(sent<CG_ACCEPT_INVITED_MATCH>()[0].sceneId, 7);
}

} // namespace
