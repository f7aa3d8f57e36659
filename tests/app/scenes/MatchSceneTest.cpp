#include "app/scenes/MatchScene.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/game/Entity.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerMovement.h"
#include "app/scenes/LoadGameScene.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class MatchSceneTest : public ClassicMatchTest {
protected:
    static constexpr int Solo = 3, SoloSiege = 5, PairSiege = 6;
    std::vector<record::PartnerInfo> partners;

    static record::PlayerCombatInfo dressed(int64_t userId, int hero, int height = 0) {
        record::PlayerCombatInfo info = player(userId, Middle, height);
        info.wearingEquipment = 100000 + hero;
        info.parachuteId = 6001;
        return info;
    }

    // Enters the match with this record of the local player.
    void enter(int gameType, const record::PlayerCombatInfo& self) {
        GameManager::Battle({.mapId = 1001,
                             .roomId = 5,
                             .sceneState = 2,
                             .gameType = static_cast<int8_t>(gameType),
                             .playerInfo = self,
                             .partnerInfos = partners});
        Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameScene));
        ASSERT_TRUE(waitUntil([] { return Director::runningScene()->name() == "GameScene"; }));
    }

    // On the ground, among others.
    void play(int hero) {
        enter(Solo, dressed(Me, hero));
        deliver(GC_SYN_PLAYER{.curState = 9,
                              .playerInfos = {dressed(Me, hero), dressed(-1, hero), dressed(-2, hero, 700)}});
        deliver(GC_ADD_ITEMS{.item = {{.id = 5019, .key = 9000, .x = 6100, .y = 6000, .number = 1}}});
        wait(1);
    }
};

// In each match the players wear other clothes.
TEST_F(MatchSceneTest, LaterMatchesTakeNoMoreThanTheSecond) {
    const auto taken = [] {
        return std::tuple(Node::liveCount(), Texture::liveCount(), Physics::bodyCount(), Scheduler::timerCount(),
                          EventManager::listenerCount());
    };
    std::vector<decltype(taken())> afterwards;
    for (int match = 1; match <= 10; ++match) {
        play(match);
        Director::replaceScene(Scene::create());
        GameManager::setGameState(GAME_STATE_MAIN); // as the lobby does
        wait(1);
        afterwards.push_back(taken());
    }
    EXPECT_EQ(afterwards.back(), afterwards[1]);
}

TEST_F(MatchSceneTest, AToastLeavesTheHeroInSight) {
    play(1);
    Toast::show("Tips");
    frames(2);
    EXPECT_GT(find(Toast::NodeName)->position().y, Director::center().y + 100);
}

TEST_F(MatchSceneTest, WhoOnlyWatchesIsSentAwayByNothingButTheMatchsEnd) {
    GameManager::Battle({.mapId = 1001, .sceneState = 2, .gameType = Solo});
    Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::SpectateScene));
    ASSERT_TRUE(waitUntil([] { return Director::runningScene()->name() == "SpectateScene"; }));
    wait(200);
    const size_t asked = sent<CG_RECONNECT_CHECK_BATTLE_KEY>().size();
    EXPECT_GT(asked, 0u) << "nothing has happened for a minute";
    EXPECT_FALSE(shown("GameOverAndRestart")) << "the server needn't know who watches";
    deliver(GC_VISIT_OVER{});
    wait(65);
    EXPECT_TRUE(shown("GameOverAndRestart"));
    EXPECT_EQ(sent<CG_RECONNECT_CHECK_BATTLE_KEY>().size(), asked);
}

// The next resynchronization makes up for messages that the player has missed.
class LostNewsTest : public MatchSceneTest {
protected:
    static constexpr int64_t Partner = 1002, Monster = -7;

    static record::PlayerCombatInfo fallen(int64_t userId) {
        record::PlayerCombatInfo info = player(userId);
        info.hp = info.isAlive = 0;
        info.reLiveTimes = 1;
        info.cdTime = 8000;
        return info;
    }
    void syn(std::vector<record::PlayerCombatInfo> players) {
        deliver(GC_SYN_PLAYER{.curState = _state += 50, .playerInfos = std::move(players)});
        wait(0.5F);
    }
    static Player& self() { return *GameManager::getPlayer(Me); }
    static bool canBeHit(const Player& player) {
        return player.GetEntity() && player.GetEntity()->GetPrefab()->parent();
    }

private:
    int _state = 0;
};

TEST_F(LostNewsTest, WhoLandedStandsAmongTheThingsOnTheGround) {
    enter(Solo, player(Me, Middle, 700));
    syn({player(Me, Middle, 700), player(Enemy, Middle, 700), player(Enemy + 1, Middle, 1500)});
    EXPECT_EQ(GameManager::getAliveNumber(), 3) << "one is still in the aeroplane";
    EXPECT_EQ(self().parent(), &self().Map());
    EXPECT_FALSE(shown("attackStick"));
    syn({player(Me), player(Enemy), player(Enemy + 1, Middle, 700)});
    EXPECT_EQ(GameManager::getAliveNumber(), 3);
    for (const int64_t id : {Me, Enemy}) {
        EXPECT_EQ(GameManager::getPlayer(id)->parent(), &self().Map().DynamicLayer()) << id;
    }
    EXPECT_TRUE(shown("attackStick"));
    syn({player(Me), fallen(Enemy)});
    EXPECT_EQ(GameManager::getAliveNumber(), 1);
}

TEST_F(LostNewsTest, WhoCameBackToLifeIsWholeAndNeedsNoOffer) {
    partners = {{.userId = Me}, {.userId = Partner}};
    for (const int gameType : {SoloSiege, PairSiege}) {
        enter(gameType, player(Me));
        syn({player(Me), player(Partner)});
        for (const int64_t id : {Partner, Me}) {
            deliver(GC_KILL_PLAYER{.userId = Monster, .deadUserId = id, .maxReLives = 3, .costGems = 10});
        }
        wait(0.5F);
        EXPECT_TRUE(shown("buyRespawn"));
        syn({player(Me), player(Partner)});
        EXPECT_FALSE(shown("buyRespawn"));
        EXPECT_TRUE(canBeHit(self()));
        EXPECT_TRUE(canBeHit(*GameManager::getPlayer(Partner)));
        EXPECT_FALSE(GameManager::isObserving());
    }
}

TEST_F(LostNewsTest, WhoReturnsFallenIsOfferedALifeAndWatchesThePartner) {
    partners = {{.userId = Me}, {.userId = Partner}};
    enter(PairSiege, fallen(Me));
    syn({fallen(Me), player(Partner)});
    EXPECT_TRUE(shown("buyRespawn"));
    EXPECT_TRUE(shownPart("You are back in"));
    EXPECT_EQ(GameManager::getDisplayPlayer()->UserId(), Partner);
    const auto& added = heard<ADD_BUFF_ICON>();
    deliver(GC_RESPAWN{.userId = Me, .repTime = 3000, .player = {.playerCombatInfo = player(Me)}});
    EXPECT_FALSE(added.empty()) << "the strip shows the own ones again";
    EXPECT_FALSE(shown("buyRespawn"));
}

TEST_F(LostNewsTest, OldNewsChangesNothing) {
    enter(Solo, player(Me));
    syn({player(Me), player(Enemy)});
    deliver(GC_PLAYER_JUMP{player(Enemy, Middle + Vec2{500, 0}, 1400)});
    deliver(GC_PLAYER_FALLING_DOWN{.userId = Enemy, .x = Middle.x + 500, .y = Middle.y});
    for (const Vec2 place : {Middle, Middle + Vec2{500, 0}}) {
        deliver(GC_RESPAWN{.userId = Enemy, .repTime = 3000, .player = {.playerCombatInfo = player(Enemy, place)}});
    }
    const Player& enemy = *GameManager::getPlayer(Enemy);
    EXPECT_TRUE(enemy.IsDown());
    EXPECT_TRUE(near(enemy.Movement().CurrPos(), Middle));
}

TEST_F(LostNewsTest, AWaveIsCountedFromWhereItStands) {
    enter(SoloSiege, player(Me));
    deliver(GC_CHANGE_ROBOT_NUM{.groupId = 4, .robotNum = 17, .leftNum = 13});
    wait(0.1F);
    EXPECT_TRUE(shown("4") && shown("13"));
}

TEST_F(LostNewsTest, WhatWasThrownLeavesItsButton) {
    constexpr int Grenade = 5019, Trap = 5022;
    enter(Solo, player(Me));
    const auto carry = [&](std::vector<record::MapItem> items, int state) {
        deliver(GC_SYN_EQUIP{.playerEquips = {{Me, std::move(items)}}, .curState = static_cast<int16_t>(state)});
        wait(0.1F);
    };
    carry({{.id = Grenade, .number = 1}, {.id = Trap, .number = 1}}, 50);
    EXPECT_TRUE(shown("#item_icon_5019.png"));
    carry({{.id = Trap, .number = 1}}, 70);
    EXPECT_FALSE(shown("#item_icon_5019.png"));
    EXPECT_TRUE(shown("#item_icon_5022.png"));
}

} // namespace
