#include "app/events/ClassicPlayerEvents.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerTips.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using PlayersTest = ClassicMatchTest;

TEST_F(PlayersTest, WatchingGoesRoundTheLivingInTheOrderOfTheirIds) {
    for (const int64_t id : {3, 8, 12}) add(player(id));
    struct Case {
        int64_t from, next, previous;
    };
    // The 5 and the 20 are gone.
    for (const Case& watch : {Case{0, 3, 12}, {8, 12, 3}, {12, 3, 8}, {3, 8, 12}, {5, 8, 3}, {20, 3, 12}}) {
        GameManager::setObserveUserId(watch.from);
        GameManager::setNextObserve();
        EXPECT_EQ(GameManager::getObserveUserId(), watch.next) << watch.from;
        GameManager::setObserveUserId(watch.from);
        GameManager::setPrevObserve();
        EXPECT_EQ(GameManager::getObserveUserId(), watch.previous) << watch.from;
    }
}

TEST_F(PlayersTest, TheCameraComesBackWhenNobodyIsLeftToWatch) {
    add(player(Me));
    add(player(Enemy));
    GameManager::playerDead(Me, Enemy);
    GameManager::setObserving(true);
    Director::step();
    EXPECT_EQ(GameManager::getDisplayPlayer()->UserId(), Enemy);
    GameManager::removePlayer(Enemy);
    Director::step();
    EXPECT_FALSE(GameManager::isObserving());
    EXPECT_EQ(GameManager::getDisplayPlayer()->UserId(), Me);
}

TEST_F(PlayersTest, WhoWatchesIsLedOnToSomebodyAliveAlsoIfTheKillerIsDead) {
    constexpr int64_t Other = 900;
    for (const int64_t id : {Enemy, Other, Me}) add(player(id));
    GameManager::setSpectateing(true);
    GameManager::setObserveUserId(Enemy);
    GameManager::SpectateUpdate(0);
    GameManager::playerDead(Me, Enemy);
    GameManager::playerDead(Enemy, Me); // by a shot that was still in the air
    GameManager::SpectateUpdate(0);
    EXPECT_EQ(GameManager::getDisplayPlayer()->UserId(), Other);
}

TEST_F(PlayersTest, ADeathCountsAsTheServerCountsIt) {
    struct Case {
        int gameType;
        int64_t dead;
        int steps;
    };
    for (const Case& death : {Case{3, Enemy, 2}, {3, Me, 2}, {6, Me, 1}, {6, Enemy, 1}, {6, -7, 2}}) {
        GameManager::setGameMode(death.gameType);
        add(player(death.dead));
        GameManager::changePlayerState(0);
        GameManager::playerDead(death.dead);
        EXPECT_EQ(GameManager::getPlayerState(), death.steps) << death.gameType << " " << death.dead;
        GameManager::removePlayer(death.dead);
    }
}

TEST_F(PlayersTest, TheBarShowsTheShieldBehindTheHitPoints) {
    auto info = player(Enemy);
    const Player& enemy = add(info);
    enemy.Bars().setHp({.curHp = 1500, .maxHp = 2500, .curShield = 500});
    EXPECT_FLOAT_EQ(enemy.Bars().getHpPercentage(), 60);
    EXPECT_FLOAT_EQ(enemy.Bars().getShieldPercentage(), 20);
    enemy.Bars().setHp({.curHp = 2500, .maxHp = 2500, .curShield = 1000});
    EXPECT_NEAR(enemy.Bars().getHpPercentage(), 71.4, 0.1);
}

TEST_F(PlayersTest, KillsInARowCountFromTheFirst) {
    const Player& me = add(player(Me));
    int count = 0;
    for (const float pause : {0.F, 4.F, 2.F}) {
        wait(pause);
        me.Tips().AddKillNumber();
        EXPECT_EQ(me.Tips().GetKillNumber(), ++count);
    }
    wait(2);
    me.Tips().AddKillNumber();
    EXPECT_EQ(me.Tips().GetKillNumber(), 1);
}

TEST_F(PlayersTest, AnEnemyInGrassIsSeenForAMomentWhenHeIsHit) {
    const Player& enemy = add(player(Enemy));
    enemy.Sight().grass = 1;
    enemy.Sight().OutMyArea();
    wait(0.2F);
    EXPECT_FALSE(enemy.Sight().InGrassVisible());
    enemy.Sight().OtherInjuredShow();
    wait(0.5F);
    EXPECT_TRUE(enemy.Sight().InGrassVisible());
    EXPECT_EQ(enemy.opacity(), 255);
    wait(1);
    EXPECT_FALSE(enemy.Sight().InGrassVisible());
}

TEST_F(PlayersTest, WhoDiedComesBackWithAFreshRecord) {
    Player& me = add(player(Me));
    GameManager::playerDead(Me);
    EXPECT_TRUE(me.IsDead());
    EXPECT_EQ(me.GetEntity(), nullptr);
    me.setData(player(Me, Middle + Vec2{50, 0}));
    EXPECT_FALSE(me.IsDead());
    EXPECT_NE(me.GetEntity(), nullptr);
    EXPECT_EQ(me.opacity(), 255);
}

} // namespace
