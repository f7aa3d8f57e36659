// What the first generation's match tells its player, and how the dead come back.
#include "app/events/BattleEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/fight/info/FightInfoLayer.h"
#include "app/layer/guide/GuideManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/Progress.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class FightInfoTest : public ClassicMatchTest {
protected:
    static constexpr int Solo = 3, Pair = 4, SoloDungeon = 5, PairDungeon = 6;
    static constexpr int64_t Partner = 1002;

    // A player who has finished this guide may leave a waiting area.
    FightInfoTest() { GetGuideInstance().SaveFinish(GuideManager::Types::GoToSports); }

    classic::FightInfoLayer& enter(int gameType) {
        GameManager::setGameMode(gameType);
        if (gameType == Pair || gameType == PairDungeon)
            GameManager::setPartnersInfo({{.userId = Me}, {.userId = Partner}});
        add(player(Me));
        return *show(std::make_shared<classic::FightInfoLayer>());
    }
    // Reports the death as the server and the scene do.
    void die(classic::FightInfoLayer& layer, int useReLives = 0) {
        GameManager::playerDead(Me, -7);
        layer.ShowRespawnTips({.maxReLives = 3, .useReLives = useReLives, .costGems = 10});
        wait(0.1F);
    }
    void comeBack(int64_t userId, int respawntype = 0) {
        deliver(GC_RESPAWN{.userId = userId, .respawntype = respawntype});
        GameManager::Respawn(player(userId), 3000, bodies());
        wait(0.1F);
    }
};

TEST_F(FightInfoTest, TheWaitingAreaCountsDownAndLocksTheWayOut) {
    GameManager::setSceneState(1);
    const auto& closed = heard<CHAT_CLOSE>();
    enter(Solo).setPrepare();
    deliver(GC_START_COOL_DOWN{7400});
    wait(1.5F);
    EXPECT_TRUE(shownPart("6 "));
    deliver(GC_START_COOL_DOWN{3000});
    wait(1);
    EXPECT_TRUE(shown("#combo_5.png")) << "a repeated message starts nothing";
    tap("exitWaiting");
    EXPECT_TRUE(sent<CG_LEAVE_ROOM>().empty()) << "too late to leave";
    wait(4);
    EXPECT_EQ(closed.size(), 1u);
    wait(1);
    EXPECT_TRUE(shown("#match_start_en.png"));
    EXPECT_FALSE(shown("#combo_1.png"));
}

TEST_F(FightInfoTest, WhoMayNotLeaveKeepsTheHeartbeats) {
    GameManager::setSceneState(1);
    enter(Solo).setPrepare();
    GameManager::setHeartMode(HeartMode::udp);
    tap("exitWaiting");
    EXPECT_EQ(GameManager::getHeartMode(), HeartMode::tcp);
    deliver(GC_LEAVE_ROOM{0});
    EXPECT_EQ(GameManager::getHeartMode(), HeartMode::udp);
}

TEST_F(FightInfoTest, TheBackKeyClosesTheEmotesBeforeItLeaves) {
    GameManager::setSceneState(1);
    enter(Solo).setPrepare();
    tap("emotes");
    press(Key::Back);
    EXPECT_TRUE(sent<CG_LEAVE_ROOM>().empty());
    press(Key::Back);
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
}

TEST_F(FightInfoTest, WhoWaitsNearlyAloneIsToldOnce) {
    GameManager::setSceneState(1);
    classic::FightInfoLayer& layer = enter(Solo);
    layer.setPrepare();
    wait(59);
    layer.OnUpdate(0, 1);
    EXPECT_FALSE(toasted("prepare_scene_tips"));
    wait(3);
    layer.OnUpdate(0, 1);
    EXPECT_TRUE(toasted("prepare_scene_tips"));
    wait(8);
    layer.OnUpdate(0, 1);
    EXPECT_FALSE(toasted("prepare_scene_tips"));
}

TEST_F(FightInfoTest, AWaveIsAnnouncedAndCounted) {
    classic::FightInfoLayer& layer = enter(SoloDungeon);
    layer.GameStart();
    deliver(GC_ROBOT_CD{3, 5});
    wait(1.5F);
    EXPECT_EQ(layer.GetMonsterTimes(), 3);
    EXPECT_TRUE(shownPart("wave 3"));
    wait(4);
    EXPECT_FALSE(shownPart("wave 3"));

    layer.UpdateDungeonInfo({.groupId = 3, .robotNum = 8});
    for (const int64_t id : {-1, -2, -3}) {
        add(player(id));
        GameManager::playerDead(id, Me);
    }
    layer.UpdateDungeonInfo({.groupId = 3, .robotNum = 8});
    wait(0.3F);
    EXPECT_TRUE(shown("5"));
    EXPECT_FLOAT_EQ(findOfType<ProgressBar>()->percent(), 37.5F);
}

TEST_F(FightInfoTest, APlayerAlonePaysForANewLifeOrEndsTheFight) {
    classic::FightInfoLayer& layer = enter(SoloDungeon);
    UserInfo::setUserGem(10);
    die(layer, 3);
    EXPECT_FALSE(shown("buyRespawn")) << "none is left";
    die(layer);
    die(layer);
    tap("buyRespawn");
    EXPECT_EQ(sent<CG_RESPAWN>().size(), 1u);
    deliver(GC_RESPAWN{.errMsg = "NoRevivesLeft"});
    EXPECT_TRUE(toasted("NoRevivesLeft"));
    EXPECT_TRUE(shown("buyRespawn"));
    comeBack(Me, 1);
    EXPECT_FALSE(shown("buyRespawn"));
    EXPECT_EQ(sent<CG_GET_PLAYER_INFO>().size(), 1u);

    die(layer);
    press(Key::Back);
    EXPECT_TRUE(shown("DungeonLeaveText")) << "the key asks first";
    press(Key::Back);
    EXPECT_TRUE(sent<CG_FINISH_NOW>().empty());
    tap("finishFight");
    EXPECT_EQ(sent<CG_FINISH_NOW>().size(), 1u);
    EXPECT_FALSE(shown("finishFight"));
}

TEST_F(FightInfoTest, WhoHasTooFewGemsIsOfferedSomeAndComesBackWithThem) {
    for (const int gameType : {SoloDungeon, PairDungeon}) {
        classic::FightInfoLayer& layer = enter(gameType);
        UserInfo::setUserGem(9);
        clearSent();
        die(layer);
        GameInfo::setEnableIAP(false);
        tap("buyRespawn");
        EXPECT_TRUE(toasted("NotEnoughGems"));
        EXPECT_FALSE(shown("pack_10003")) << "none are sold";
        GameInfo::setEnableIAP(true);
        tap("buyRespawn");
        EXPECT_TRUE(shown("pack_10003"));
        tap("close");
        EXPECT_FALSE(shown("pack_10003"));
        tap("buyRespawn");
        EXPECT_TRUE(sent<CG_RESPAWN>().empty());
        EventManager::dispatchEvent(BUY_GEMS_SUCESS{60});
        EXPECT_EQ(sent<CG_RESPAWN>().size(), 1u);
        wait(0.1F);
        EXPECT_FALSE(shown("pack_10003"));
        EXPECT_TRUE(shown("buyRespawn")) << "until the server has answered";
        comeBack(Me);
        EXPECT_FALSE(shown("buyRespawn"));
        layer.removeFromParent();
    }
}

TEST_F(FightInfoTest, APartnersReturnLeavesTheOwnOffer) {
    classic::FightInfoLayer& layer = enter(PairDungeon);
    add(player(Partner));
    GameManager::playerDead(Partner, -7);
    wait(0.1F);
    EXPECT_TRUE(shownPart("Your partner is back in"));
    die(layer);
    EXPECT_FALSE(shownPart("back in")) << "nobody stands for whom they could come back";
    EXPECT_TRUE(shown("buyRespawn"));
    comeBack(Partner);
    EXPECT_TRUE(shownPart("You are back in"));
    EXPECT_FALSE(shownPart("Your partner is back in"));
    EXPECT_TRUE(shown("buyRespawn"));
    // The match is over.
    EventManager::dispatchEvent(REMOVE_RESPAWN_TIPS{});
    wait(0.1F);
    EXPECT_FALSE(shownPart("You are back in"));
    EXPECT_FALSE(shown("buyRespawn"));
}

TEST_F(FightInfoTest, TheDeadWatchTheOthersUntilTheyAreBackOrOneIsLeft) {
    classic::FightInfoLayer& layer = enter(Pair);
    record::PlayerCombatInfo partner = player(Partner);
    partner.nickname = "settings";
    add(partner);
    layer.setFight();
    GameManager::playerDead(Me, Enemy);
    EventManager::dispatchEvent(SHOW_OBSERVE{});
    EXPECT_TRUE(GameManager::isObserving());
    EXPECT_TRUE(shown("settings")) << "a name is no text key";
    comeBack(Me);
    layer.setFight();
    EXPECT_FALSE(shown("exitObserve"));
    EXPECT_FALSE(GameManager::isObserving());

    GameManager::playerDead(Me, Enemy);
    EventManager::dispatchEvent(SHOW_OBSERVE{});
    const auto& left = heard<EXIT_OBSERVE>();
    tap("exitObserve");
    EXPECT_EQ(left.size(), 1u);
    EXPECT_FALSE(layer.isVisible());
}

TEST_F(FightInfoTest, AloneTheWatchingEndsWithTheLastButOne) {
    const classic::FightInfoLayer& layer = enter(Solo);
    add(player(Enemy));
    add(player(Enemy + 1));
    GameManager::playerDead(Me, Enemy);
    EventManager::dispatchEvent(SHOW_OBSERVE{});
    const auto& left = heard<EXIT_OBSERVE>();
    EXPECT_TRUE(left.empty());
    GameManager::playerDead(Enemy + 1, Enemy);
    EXPECT_EQ(left.size(), 1u);
    EXPECT_FALSE(layer.isVisible());
}

TEST_F(FightInfoTest, NothingIsAnnouncedDuringTheJump) {
    classic::FightInfoLayer& layer = enter(Solo);
    layer.setJump();
    EventManager::dispatchEvent(SHOW_COMBO_MESSAGE{"Bo", 3});
    layer.setFight();
    EventManager::dispatchEvent(SHOW_COMBO_MESSAGE{"Cy", 2});
    EventManager::dispatchEvent(SHOW_COMBO_MESSAGE{"Di", 12});
    wait(1);
    EXPECT_FALSE(shown("Bo"));
    EXPECT_TRUE(shown("Cy"));
    wait(2.5F);
    EXPECT_TRUE(shown("Di")) << "one after the other";
    EXPECT_FALSE(shown("Cy"));
}

} // namespace
