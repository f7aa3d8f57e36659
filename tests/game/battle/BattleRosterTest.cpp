// The roster of a battle: who is shown, who counts as alive, and what happens after a death.
#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "tests/support/BattleTest.h"

namespace {

using G_GameDefined::BattleState;
namespace GameTypes = G_GameDefined::GameTypes;

constexpr int64_t PartnerId = 1002, Ann = -1, Bob = -2, Cat = -3;
constexpr int HighUp = 1200;
constexpr int ServersShoes = 7032, ClientsShoes = 700113;

GC_SYN_PVP_PLAYER fullList(int state, const std::vector<record::PlayerCombatInfo>& players) {
    GC_SYN_PVP_PLAYER message{.curState = state};
    for (const auto& player : players) message.playerInfos.push_back({.playerCombatInfo = player});
    return message;
}

class BattleRosterTest : public BattleTest {
protected:
    BattleRosterTest() { begin(GameTypes::S_Sports); }

    static record::PlayerCombatInfo infoOf(int64_t userId, int height = 0) {
        record::PlayerCombatInfo info = player(userId, {300, 200}, height);
        info.speed = 300;
        return info;
    }

    static record::PlayerCombatInfo dead(int64_t userId) {
        record::PlayerCombatInfo info = infoOf(userId);
        info.hp = 0;
        return info;
    }

    static record::PlayerCombatInfo downed(int64_t userId) {
        record::PlayerCombatInfo info = dead(userId);
        info.stay = 800;
        return info;
    }

    void begin(int gameType) {
        start.gameType = gameType;
        start.partnerInfos = {{.userId = OwnUserId, .x = 1, .y = 1}, {.userId = PartnerId, .x = 1, .y = 1}};
        battle().Start(start);
        link.clearSent();
    }
    // Everybody on the ground, as after a landing.
    void enterWith(const std::vector<record::PlayerCombatInfo>& players) {
        roster.OnLoadSynPlayers(fullList(1, players));
        roster.OnEnter();
    }
    template <class Message>
    void tell(const Message& message) {
        EventManager::dispatchEvent(message);
    }
    void kill(int64_t userId, int64_t killer, int weapon = 10002) {
        tell(GC_KILL_PLAYER{.userId = killer, .deadUserId = userId, .killWeaponId = weapon});
        tell(GC_CHANGE_HP{.userId = userId, .offsetHp = -1000});
    }
    bool has(int64_t userId, AllStateIndex state) const {
        return roster.Get(userId)->GetComponent<component::StateSender>()->HasState(state);
    }
    float maxSpeed(int64_t userId) const { return roster.Get(userId)->GetComponent<component::Move>()->maxSpeed; }
    int64_t followed() const {
        return EntityManager::GetComponent<component::FollowTarget>()->Entity()->Get<component::Brawler>()->userId;
    }

    BattleBrawlerManager& roster = battle().Brawlers();
};

TEST_F(BattleRosterTest, WhatCameWhileLoadingIsOnTheMapAfterwards) {
    roster.OnLoadSynPlayers(fullList(4, {infoOf(OwnUserId), infoOf(Ann), infoOf(Bob), infoOf(Cat)}));
    roster.OnLoadSynPlayers(fullList(5, {infoOf(OwnUserId), infoOf(Ann), infoOf(Bob)})); // Cat has left
    roster.OnLoadSynPlayers(fullList(5, {}));
    roster.OnLoadMove({.userId = Ann, .x = 50, .y = 60});
    roster.OnLoadChangeHp({.userId = Ann, .curStay = 700});
    roster.OnLoadChangeHp({.userId = Bob});
    roster.OnLoadAddBuff({.userId = Ann, .buffId = ServersShoes});
    roster.OnEnter();

    EXPECT_EQ(std::pair(roster.SynState(), roster.SynBuffState()), std::pair(5, 1));
    EXPECT_EQ(roster.Left(), 2);
    EXPECT_FALSE(roster.Get(Cat) || roster.Get(Bob) || roster.GetData(Cat));
    EXPECT_EQ(roster.Get(Ann)->position(), (Vec2{50, 60}));
    EXPECT_TRUE(has(Ann, AllStateIndex::Dying));
    EXPECT_EQ(roster.Get(Ann)->GetComponent<BattleBuffManager>()->Array().at(1)->BuffId(), ClientsShoes);
    EXPECT_TRUE(battle().HasFlowState(BattleState::Down));
    EXPECT_EQ(followed(), OwnUserId);
}

TEST_F(BattleRosterTest, WhoIsAboardWhenTheLoadingEndsCanStillJump) {
    roster.OnLoadSynPlayers(fullList(2, {infoOf(OwnUserId), infoOf(Ann)}));
    roster.OnLoadStartBattle();
    roster.OnLoadJump({.player = {.playerCombatInfo = infoOf(Ann, HighUp)}});
    roster.OnEnter();
    EXPECT_FALSE(roster.Get(OwnUserId));
    EXPECT_TRUE(roster.Get(Ann));
    EXPECT_EQ(roster.Left(), 2);

    tell(GC_PVP_PLAYER_JUMP{.player = {.playerCombatInfo = infoOf(OwnUserId, HighUp)}});
    EXPECT_TRUE(battle().HasFlowState(BattleState::Jump));
    for (int i = 0; i < 2; ++i) tell(GC_PLAYER_FALLING_DOWN{.userId = OwnUserId, .x = 10, .y = 20, .speed = 300});
    EXPECT_TRUE(battle().HasFlowState(BattleState::Down));
    EXPECT_EQ(std::pair(roster.Left(), roster.SynState()), std::pair(2, 5));
    EXPECT_EQ(sent<CG_BATTLE_STATE>().size(), 1u);
}

TEST_F(BattleRosterTest, WhoIsInTheAirCountsAmongTheLiving) {
    enterWith({infoOf(OwnUserId)});
    tell(GC_ADD_PVP_ROLE{.playerInfos = {{.playerCombatInfo = infoOf(Ann)}, {.playerCombatInfo = infoOf(Bob)}}});
    EXPECT_EQ(roster.Left(), 3);
    roster.CleanAllPrefab();
    EXPECT_EQ(roster.Left(), 3);
    for (const int64_t userId : {Ann, Bob}) {
        tell(GC_PVP_PLAYER_JUMP{.player = {.playerCombatInfo = infoOf(userId, HighUp)}});
    }
    tell(GC_PLAYER_FALLING_DOWN{.userId = Ann, .speed = 300});
    EXPECT_EQ(roster.Left(), 3);
    tell(GC_PLAYER_LEAVE{.userId = Bob}); // still on the parachute
    EXPECT_EQ(roster.Left(), 2);
    tell(GC_PLAYER_LEAVE{.userId = Ann});
    EXPECT_EQ(std::pair(roster.Left(), roster.SynState()), std::pair(1, 8));
}

TEST_F(BattleRosterTest, WhoeverIsListedInTheAeroplaneCountsAmongTheLivingAndCanStillJump) {
    enterWith({infoOf(OwnUserId)});
    GC_SYN_PVP_PLAYER list = fullList(2, {infoOf(OwnUserId), infoOf(Ann, HighUp), infoOf(Bob, HighUp - 1)});
    list.maxHeight = HighUp;
    roster.SynAllPlayers(list);
    EXPECT_EQ(roster.Left(), 3);
    EXPECT_FALSE(roster.Get(Ann));
    EXPECT_TRUE(roster.Get(Bob));
    tell(GC_PVP_PLAYER_JUMP{.player = {.playerCombatInfo = infoOf(Ann, HighUp)}});
    EXPECT_TRUE(roster.Get(Ann));
    EXPECT_EQ(roster.Left(), 3);
}

TEST_F(BattleRosterTest, EveryDeathCountsOnceHoweverItIsTold) {
    enterWith({infoOf(OwnUserId), infoOf(Ann), infoOf(Bob), downed(Cat)});
    const GC_CHANGE_HP lastOfBoth{.userId = Ann, .offsetHp = -1000, .offsetStay = -5};
    tell(lastOfBoth);
    tell(lastOfBoth);
    tell(GC_CHANGE_HP{.userId = Cat, .offsetStay = -800});
    EXPECT_EQ(std::pair(roster.Left(), roster.SynState()), std::pair(2, 3));

    const GC_CHANGE_HP down{.userId = Bob, .offsetHp = -1000, .curStay = 1000};
    tell(down);
    tell(down);
    EXPECT_EQ(std::pair(roster.Left(), roster.SynState()), std::pair(2, 4));
}

TEST_F(BattleRosterTest, ADownedPlayerCrawlsWhateverItsBuffsUntilTheRescue) {
    enterWith({infoOf(OwnUserId)});
    tell(LoadBulletClip{});
    tell(GC_CHANGE_HP{.userId = OwnUserId, .offsetHp = -1000, .curStay = 1000});
    tell(GC_CREATE_BUFF{.userId = OwnUserId, .buffId = ServersShoes});
    tell(LoadBulletClipFinish{});
    EXPECT_EQ(maxSpeed(OwnUserId), 80);

    tell(GC_PVP_SUPPORT_PARTNER{.cure = 1, .player = {.playerCombatInfo = downed(OwnUserId)}});
    EXPECT_TRUE(has(OwnUserId, AllStateIndex::InTreatment));
    tell(GC_PVP_RESPAWN{.errMsg = "CannotHelp", .player = {.playerCombatInfo = infoOf(OwnUserId)}});
    EXPECT_TRUE(has(OwnUserId, AllStateIndex::Dying));
    roster.Get(OwnUserId)->GetComponent<component::Move>()->shoesSpeed = 0.0525F;
    tell(GC_PVP_RESPAWN{.player = {.playerCombatInfo = infoOf(OwnUserId)}});
    EXPECT_FALSE(has(OwnUserId, AllStateIndex::Dying) || has(OwnUserId, AllStateIndex::InTreatment));
    EXPECT_FALSE(has(OwnUserId, AllStateIndex::Reloading));
    EXPECT_EQ(maxSpeed(OwnUserId), 315) << "of 315.75";
    EXPECT_EQ(roster.Get(OwnUserId)->GetComponent<BattleHp>()->Hp(), 1000);
}

TEST_F(BattleRosterTest, TheNewestMoveCountsWhoeverMadeIt) {
    enterWith({infoOf(OwnUserId), infoOf(Ann), infoOf(Bob)});
    const auto way = [&](int64_t userId) {
        std::vector<Vec2> points;
        for (const auto& waypoint : roster.Get(userId)->GetComponent<component::MoveToLine>()->array)
            points.push_back(waypoint.target);
        return points;
    };
    const auto move = [&](int64_t userId, Vec2 to, int64_t order) {
        GC_MOVE_POSITION message{.userId = userId, .x = to.x, .y = to.y};
        message.orderId = order;
        tell(message);
    };
    move(Ann, {400, 200}, 10);
    move(Bob, {500, 200}, 9);
    move(Ann, {400, 200}, 11);
    move(Ann, {400, 300}, 11);
    EXPECT_EQ(way(Ann), (std::vector<Vec2>{{400, 200}, {400, 300}}));
    EXPECT_TRUE(way(Bob).empty());
    move(OwnUserId, {0, 0}, 12);
    EXPECT_EQ(roster.Get(OwnUserId)->Point().Get(), (Vec2{300, 200}));
}

TEST_F(BattleRosterTest, TheFullListMovesTheMissingTheDeadAndTheLanded) {
    enterWith({infoOf(OwnUserId), infoOf(Ann), infoOf(Bob), infoOf(Cat, HighUp)});
    const Weak<BattleBrawlerPrefab> own = roster.Get(OwnUserId), inAir = roster.Get(Cat);
    record::PlayerCombatInfo hurt = infoOf(OwnUserId);
    hurt.hp = 300;
    hurt.killNum = 2;
    roster.SynAllPlayers(fullList(9, {hurt, dead(Ann), infoOf(Cat)}));
    frames();
    EXPECT_EQ(std::pair(roster.Left(), roster.SynState()), std::pair(2, 9));
    EXPECT_EQ(roster.Get(OwnUserId), own.get());
    EXPECT_EQ(own->GetComponent<BattleHp>()->Hp(), 300);
    EXPECT_EQ(own->GetComponent<component::Kill>()->number, 2);
    EXPECT_FALSE(roster.Get(Ann) || roster.Get(Bob) || roster.GetData(Bob) || inAir);
    EXPECT_TRUE(roster.Get(Cat)->GetComponent<BattleHp>());
}

TEST_F(BattleRosterTest, AfterTheOwnDeathTheKillerIsWatchedAndThenWhoKillsTheKiller) {
    enterWith({infoOf(OwnUserId), infoOf(Ann), infoOf(Bob), infoOf(Cat)});
    kill(OwnUserId, Bob);
    EXPECT_TRUE(battle().HasFlowState(BattleState::Look));
    EXPECT_EQ(followed(), Bob);
    kill(Bob, Cat);
    EXPECT_EQ(followed(), Cat);
    kill(Ann, 0, BattleBrawlerManager::GasDeath);
    EXPECT_EQ(followed(), Cat);
}

TEST_F(BattleRosterTest, TheNextPlayerComesInAFixedOrderAndRoundAgain) {
    enterWith({infoOf(OwnUserId), infoOf(Ann), infoOf(Bob), infoOf(Cat)});
    kill(OwnUserId, 0, BattleBrawlerManager::GasDeath);
    std::vector<int64_t> watched{followed()};
    for (int i = 0; i < 3; ++i) {
        roster.LookNext();
        watched.push_back(followed());
    }
    EXPECT_EQ(watched, (std::vector{Cat, Bob, Ann, Cat}));
    tell(GC_PLAYER_LEAVE{Cat});
    EXPECT_EQ(followed(), Bob);
}

TEST_F(BattleRosterTest, WhoStillGlidesIsWatchedOnlyIfNobodyHasLanded) {
    enterWith({infoOf(OwnUserId), infoOf(Ann, HighUp), infoOf(Bob, HighUp), infoOf(Cat)});
    kill(OwnUserId, 0, BattleBrawlerManager::GasDeath);
    EXPECT_EQ(followed(), Cat);
    kill(Cat, 0, BattleBrawlerManager::GasDeath);
    const int64_t gliding = followed();
    EXPECT_TRUE(gliding == Ann || gliding == Bob);
    tell(GC_PLAYER_FALLING_DOWN{.userId = gliding, .x = 4100, .y = 4000});
    EXPECT_EQ(followed(), gliding);
}

// Nobody else is in sight when the player dies, or comes back dead.
TEST_F(BattleRosterTest, WithNobodyToWatchThereIsStillAWayOut) {
    enterWith({infoOf(OwnUserId)});
    kill(OwnUserId, Ann);
    EXPECT_EQ(sent<CG_PVP_CHECK_GAME_OVER>().size(), 1u);
    EXPECT_FALSE(battle().HasFlowState(BattleState::Look));
}

TEST_F(BattleRosterTest, WhoComesBackDeadWatchesAtOnce) {
    enterWith({dead(OwnUserId), infoOf(Ann)});
    roster.CheckOwnDeath();
    EXPECT_EQ(followed(), Ann);
    EXPECT_TRUE(battle().HasFlowState(BattleState::Look));
}

TEST_F(BattleRosterTest, AFullListThatBringsTheOwnDeathIsFollowedByWatching) {
    enterWith({});
    roster.SynAllPlayers(fullList(7, {dead(OwnUserId), infoOf(Ann)}));
    EXPECT_EQ(followed(), Ann);
}

TEST_F(BattleRosterTest, APartnerIsWatchedDownedOrNotAndItsHeadHearsOfItsDeath) {
    begin(GameTypes::M_Sports);
    enterWith({infoOf(OwnUserId), infoOf(Ann), downed(PartnerId)});
    std::vector<std::pair<int64_t, bool>> heads;
    scene().keep(EventManager::addEventListener<BattleUpdateMemberHead>([&](const BattleUpdateMemberHead& event) {
        heads.emplace_back(event.userId,
                           event.prefab->GetComponent<component::StateSender>()->HasState(AllStateIndex::Dead));
    }));
    kill(OwnUserId, Ann);
    EXPECT_EQ(followed(), PartnerId);
    tell(GC_CHANGE_HP{.userId = PartnerId, .offsetStay = -800});
    EXPECT_EQ(heads, (std::vector<std::pair<int64_t, bool>>{{OwnUserId, true}, {PartnerId, true}}));
}

TEST_F(BattleRosterTest, RescueRequestsAreNumbered) {
    roster.SalvageStart(PartnerId);
    roster.SalvageStop(PartnerId);
    const auto requests = sent<CG_PVP_SUPPORT_PARTNER>();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(std::pair(requests[0].cure, requests[0].state), std::pair(1, 0));
    EXPECT_EQ(std::pair(requests[1].cure, requests[1].state), std::pair(0, 1));
}

// Messages in the wrong phase, or about unknown players.
TEST_F(BattleRosterTest, MessagesAboutUnknownPlayersChangeNothing) {
    enterWith({infoOf(OwnUserId)});
    constexpr int64_t Nobody = 77;
    tell(GC_PLAYER_FALLING_DOWN{.userId = Nobody});
    tell(GC_CHANGE_HP{.userId = Nobody, .offsetHp = -5});
    tell(GC_KILL_PLAYER{.userId = Nobody, .deadUserId = Nobody});
    tell(GC_PLAYER_SHOOT{.userId = Nobody, .id = 10002});
    tell(GC_ATTACK_STATE{.userId = Nobody, .state = 2});
    tell(GC_FLASH{.userId = Nobody});
    tell(GC_CREATE_BUFF{.userId = Nobody, .buffId = ServersShoes});
    tell(GC_CREATE_GRENADE_ZONE{.userId = Nobody});
    tell(GC_PVP_SUPPORT_PARTNER{.player = {.playerCombatInfo = infoOf(Nobody)}});
    tell(GC_PVP_PLAYER_JUMP{.player = {.playerCombatInfo = infoOf(OwnUserId, HighUp)}});
    EXPECT_EQ(std::tuple(roster.Left(), roster.SynState(), roster.SynBuffState()), std::tuple(1, 1, 0));
    EXPECT_EQ(roster.GetAll().size(), 1u);
}

} // namespace
