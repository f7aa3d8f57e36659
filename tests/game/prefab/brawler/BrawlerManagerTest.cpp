#include "app/events/GameEvents.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Random.h"
#include "game/ClientConfig.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

using BrawlerDefined::ShowState;
using enum G_GameDefined::CleanTaskTypes;

class BrawlerManagerTest : public RosterTest {
protected:
    void beginPairRun() {
        dungeon->type = G_GameDefined::GameTypes::M_Dungeon;
        roster.SetTeam({.partnerInfos = {{.userId = OwnUserId}, {.userId = Partner}}});
        add({hero(), hero(Partner, DungeonGun::Glove, {300, 600}), monster(-1)});
    }

    static std::vector<int64_t> followed() {
        std::vector<int64_t> ids;
        for (const auto& targetC : EntityManager::GetComponentArray<component::FollowTarget>()) {
            ids.push_back(targetC.Entity()->Get<component::Brawler>()->userId);
        }
        return ids;
    }
};

TEST_F(BrawlerManagerTest, CreatesTheAnnouncedOneAtATimeTheLastFirst) {
    announce({hero(), monster(-1), monster(-2)});
    announce({monster(-2)});
    deliver(GC_ADD_PVE_ROLE{.level = 2, .group = 1, .maxGroup = 1, .playerInfos = {monster(-3)}});
    EXPECT_EQ(roster.SynCounter(), 3);

    size_t created = 0;
    for (const int64_t next : {int64_t{-2}, int64_t{-1}, OwnUserId}) {
        frames(4);
        EXPECT_EQ(roster.GetAll().size(), created++);
        frames();
        EXPECT_TRUE(roster.Get(next));
    }
    wait(1);
    EXPECT_EQ(brawlersInScene(), 3u);
}

TEST_F(BrawlerManagerTest, TheRoomIsClearedOnceWhenTheLastWavesLastBodyHasGone) {
    std::vector<GameExpDropOut> drops;
    listeners += EventManager::addEventListener<GameExpDropOut>([&](const auto& drop) { drops.push_back(drop); });
    deliver(GC_ADD_PVE_ROLE{.level = 1, .group = 1, .maxGroup = 2, .playerInfos = {hero(), monster(-1)}});
    wait(0.5f);
    setHp(-1, 0);
    wait(1);
    EXPECT_EQ(dungeon->steps, Steps{});

    Info last = monster(-2, {700, 200});
    last.playerCombatInfo.deathAddExp = 15;
    add({last});
    // A killing blow counts as damage whatever its sign.
    deliver(GC_CHANGE_HP{.userId = -2, .curHp = 0, .offsetHp = 100});
    EXPECT_FALSE(roster.Get(-2));
    EXPECT_EQ(roster.GetDeadPoint(-2), (Vec2{700, 200}));
    wait(0.5f);
    EXPECT_EQ(dungeon->steps, Steps{});
    wait(0.5f);
    EXPECT_EQ(dungeon->steps, Steps{Clean});
    EXPECT_EQ(roster.SynCounter(), 5);
    ASSERT_EQ(drops.size(), 1u);
    EXPECT_EQ(drops[0].count, 3);
    EXPECT_EQ(drops[0].point, (Vec2{700, 200}));

    sync({hero()});
    EXPECT_EQ(dungeon->steps, Steps{Clean});
}

TEST_F(BrawlerManagerTest, MonstersThatWereNeverFoughtDoNotKeepTheDoorShut) {
    Info unknown = monster(-1);
    unknown.modelId = 42;
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"dropped by a sync", [&] { announce({monster(-1)}), sync({hero()}); }},
        {"queued again by syncs",
         [&] {
             announce({monster(-1)}), sync({hero(), monster(-1)}), sync({hero(), monster(-1), monster(-1)});
             wait(0.5f);
             EXPECT_EQ(dungeon->steps, Steps{});
             setHp(-1, 0);
         }},
        {"of an unknown kind", [&] { announce({unknown}); }},
        {"dead on arrival", [&] { announce({with(monster(-1), 0)}); }},
        {"missing from a sync", [&] { add({monster(-1)}), sync({hero()}); }},
        {"dead in a sync",
         [&] {
             add({monster(-1)}), sync({hero(), with(monster(-1), 0)});
         }},
    };
    add({hero()});
    for (const auto& [name, play] : cases) {
        SCOPED_TRACE(name);
        dungeon->isEndGroup = false;
        dungeon->steps.clear();
        roster.Start();
        play();
        wait(1.5f);
        EXPECT_EQ(dungeon->steps, Steps{Clean});
        EXPECT_EQ(brawlersInScene(), 1u);
    }
}

TEST_F(BrawlerManagerTest, ASyncRefreshesWithoutMovingUnlessItIsStale) {
    add({hero(), monster(-1)});
    const std::vector<Info> list{with(hero(OwnUserId, DungeonGun::Water, {50, 50}), 400), monster(-1)};
    deliver(GC_SYN_PVE_PLAYER{.curState = roster.SynCounter(), .levelId = 1, .playerInfos = list});
    deliver(GC_SYN_PVE_PLAYER{.curState = 9, .levelId = 2, .playerInfos = list});
    EXPECT_EQ(data().Hp(), 1000);

    deliver(GC_SYN_PVE_PLAYER{.curState = 9, .levelId = 1, .playerInfos = list});
    frames();
    EXPECT_EQ(data().Hp(), 400);
    EXPECT_EQ(brawler().position(), (Vec2{300, 300}));
    EXPECT_EQ(roster.SynCounter(), 9);
}

TEST_F(BrawlerManagerTest, TheCacheIsReplacedByANewerSyncAndHandsOverTheLiving) {
    roster.LoadBrawlersToCache({hero(), monster(-1)});
    roster.LoadBrawlersToCache({monster(-9)}, 2);
    roster.LoadBrawlersToCache({hero(), with(hero(Partner), 0), monster(-2)}, 7);
    roster._AddCacheBrawlers();
    wait(1);
    EXPECT_EQ(roster.SynCounter(), 7);
    EXPECT_EQ(brawlersInScene(), 2u);
    EXPECT_TRUE(roster.Get(-2));
    ASSERT_EQ(roster.PlayerSourceArray().size(), 1u);
    EXPECT_EQ(roster.PlayerSourceArray()[0].userId, OwnUserId);
}

TEST_F(BrawlerManagerTest, PlayersWalkOnInTheNextRoomAndAWaitingOneIsNotLost) {
    add({hero(), monster(-1)});
    announce({hero(Partner), monster(-2)});
    roster.OnExitLevel();
    wait(1);
    EXPECT_EQ(brawlersInScene(), 1u);
    const Node& name = *G_SlotUtility::GetElement(brawler().Slot(), G_ELEMENT_TYPES::NickName);
    EXPECT_EQ(name.opacity(), 0);
    EXPECT_FALSE(brawler().GetComponent<component::SendPosition>()->IsEnable());

    roster.SetInitPoint({{.id = OwnUserId, .x = 500, .y = 160}, {.id = 77}});
    roster.Start();
    brawler().GetComponent<component::Move>()->speed = 100;
    wait(1);
    EXPECT_TRUE(near(brawler().position(), {600, 160}, 2));
    EXPECT_EQ(brawler().z(), 991);
    EXPECT_EQ(name.opacity(), 255);
    EXPECT_FALSE(data().HasState(AllStateIndex::FadeOut));
    EXPECT_FALSE(sent<CG_MOVE_POSITION>().empty());
    EXPECT_TRUE(roster.Get(Partner));
    EXPECT_FALSE(roster.Get(-2));
}

TEST_F(BrawlerManagerTest, OthersWalkTheServersPointsAndTheOwnHeroIgnoresThem) {
    beginPairRun();
    for (const int64_t id : {OwnUserId, Partner}) {
        deliver(GC_MOVE_POSITION{.userId = id, .x = 450, .y = 600});
        deliver(GC_MOVE_POSITION{.userId = id, .x = 450, .y = 450});
    }
    wait(0.25f);
    EXPECT_TRUE(near(brawler(Partner).position(), {375, 600}, 16));
    EXPECT_EQ(animation(Partner), "run");
    wait(1.25f);
    EXPECT_TRUE(near(brawler(Partner).position(), {450, 450}));
    EXPECT_EQ(animation(Partner), "await");
    EXPECT_EQ(brawler().position(), (Vec2{300, 300}));
}

TEST_F(BrawlerManagerTest, APartnerFiresWhileItsButtonIsHeld) {
    beginPairRun();
    int attacks = 0;
    brawler(Partner).GetComponent<component::StateSender>()->SetCallFunc(
        [&](AllStateIndex state, bool enable) { attacks += state == AllStateIndex::Attack && enable; });
    deliver(GC_ATTACK_STATE{.userId = Partner, .state = 2});
    deliver(GC_ATTACK_STATE{.userId = Partner, .state = 2});
    wait(1.2f);
    deliver(GC_ATTACK_STATE{.userId = Partner, .state = 1});
    wait(2);
    EXPECT_EQ(attacks, 3);
}

TEST_F(BrawlerManagerTest, AMonstersShotIsSeededByTheServerAndItsHitReported) {
    add({hero(), monster(-1)});
    Random::seed(1234);
    const float expected = Random::real();
    deliver(GC_PLAYER_SHOOT{.userId = -1, .tarUserId = OwnUserId, .time = 1234, .id = 7});
    EXPECT_EQ(Random::real(), expected);
    EXPECT_EQ(animation(-1), "attack");

    ASSERT_TRUE(waitUntil([&] { return !sent<CG_PLAYER_HIT>().empty(); }, 3));
    EXPECT_EQ(sent<CG_PLAYER_HIT>()[0].attackUserId, -1);
    EXPECT_EQ(sent<CG_PLAYER_HIT>()[0].id, 7);
    EXPECT_EQ(animation(-1), "await");
}

TEST_F(BrawlerManagerTest, ReportsOwnHitsAndThoseOnTheOwnHeroUntilTheRoomIsCleared) {
    struct Case {
        int64_t shooter, victim;
        int hitType;
        std::optional<int> id, idWhenCleared;
    };
    const Case cases[] = {
        {OwnUserId, -1, 0, 22, 22}, {-1, OwnUserId, 0, 11, {}}, {-1, OwnUserId, 1, 22, {}},
        {-1, Partner, 0, {}, {}},   {Partner, -1, 0, {}, {}},
    };
    const auto reportedId = [&](const Case& hit) {
        link.clearSent();
        EventManager::dispatchEvent(Debug_Hit{.hitBrawler = hit.victim,
                                              .shootBrawler = hit.shooter,
                                              .powerId = 11,
                                              .hitType = hit.hitType,
                                              .buffType = 22});
        const auto reports = sent<CG_PLAYER_HIT>();
        return reports.empty() ? std::nullopt : std::optional(reports[0].id);
    };
    add({hero(), monster(-1)});
    for (const Case& hit : cases) EXPECT_EQ(reportedId(hit), hit.id) << hit.shooter << " on " << hit.victim;
    sync({hero()});
    for (const Case& hit : cases) EXPECT_EQ(reportedId(hit), hit.idWhenCleared) << hit.shooter << " on " << hit.victim;
}

TEST_F(BrawlerManagerTest, ALonePlayersDeathOffersTheReviveAndTheNewHeroReplacesTheBody) {
    Info info = hero();
    info.playerCombatInfo.reLiveTimes = 2;
    UserInfo::setUserGem(3);
    add({info, monster(-1)});
    setHp(OwnUserId, 0);
    const auto* offer = argsOf("GameReviveView").get<ReviveOffer>();
    EXPECT_TRUE(offer->haveGem && offer->haveTimes && !offer->haveMedicine);
    EXPECT_EQ(dungeon->leftTimes, 3);

    route->GoTo("GameGoldReviveView");
    dungeon->asksForRevive = true;
    sync({with(info, 0), monster(-1)});
    deliver(GC_RESPAWN{.errMsg = "No potion left"});
    deliver(GC_NEWWATCH_SOLO_GEMS_REVIVE{.errMsg = "refused"});
    wait(0.2f);
    EXPECT_TRUE(shown("No potion left"));
    EXPECT_TRUE(dungeon->asksForRevive);
    EXPECT_EQ(UserInfo::getUserGem(), 3);
    EXPECT_EQ(roster.GetAll().size(), 1u);
    ASSERT_EQ(brawlersInScene(), 2u) << "the body is still there";

    info.choiseArr = {{.id = 5000002}};
    deliver(GC_NEWWATCH_SOLO_GEMS_REVIVE{.gemsNum = 0});
    deliver(GC_RESPAWN{.userId = OwnUserId, .player = info});
    EXPECT_EQ(brawlersInScene(), 2u);
    EXPECT_EQ(EntityManager::GetBrawlerEntity(), &brawler().Entity());
    EXPECT_FLOAT_EQ(brawler().GetComponent<component::AttackEveryTime>()->everyTime, 0.4f);
    EXPECT_FALSE(dungeon->asksForRevive);
    EXPECT_FALSE(route->IsActive("GameGoldReviveView"));
}

TEST_F(BrawlerManagerTest, TheRoomIsClearedByTheReviveIfTheLastMonsterDiedAfterTheHero) {
    const std::pair<const char*, std::function<void()>> revives[] = {
        {"by its answer", [&] { deliver(GC_RESPAWN{.userId = OwnUserId, .player = hero()}); }},
        {"by a sync", [&] { sync({hero()}); }},
    };
    for (const auto& [name, revive] : revives) {
        SCOPED_TRACE(name);
        dungeon->steps.clear();
        add({hero(), monster(-1)});
        roster.Start();
        setHp(OwnUserId, 0);
        wait(3);
        setHp(-1, 0);
        wait(3);
        EXPECT_EQ(dungeon->steps, Steps{});
        revive();
        wait(0.2f);
        EXPECT_EQ(dungeon->steps, Steps{Clean});
    }
}

TEST_F(BrawlerManagerTest, TheStoreReviewEndsTheRunAtTheFirstDeath) {
    G_ClientConfig::values().Server = "audit";
    add({hero(), monster(-1)});
    sync({with(hero(), 0), monster(-1)});
    EXPECT_TRUE(dungeon->gaveUp);
    EXPECT_FALSE(route->IsActive("GameReviveView"));
}

TEST_F(BrawlerManagerTest, APartnerGoesDownAndIsRescued) {
    beginPairRun();
    setHp(Partner, 0, 1000);
    setHp(Partner, 0, 800);
    deliver(GC_CHANGE_HP{.userId = Partner, .curHp = 50, .maxHp = 1000, .offsetHp = 50});
    sync({hero(), with(hero(Partner, DungeonGun::Glove), 1000, 700), monster(-1)});
    frames();
    EXPECT_TRUE(data(Partner).IsDurability());
    EXPECT_EQ(data(Partner).ShowState(), ShowState::Dying);
    EXPECT_FLOAT_EQ(data(Partner).MoveSpeed(), 90);
    EXPECT_EQ(animation(Partner), "hurt_await");

    Info patient = hero(Partner, DungeonGun::Glove);
    patient.teamSupportState = 4;
    deliver(GC_SUPPORT_PARTNER{.playerId = OwnUserId, .cure = 1, .player = patient});
    EXPECT_TRUE(data(Partner).HasState(AllStateIndex::InTreatment));
    EXPECT_EQ(dungeon->supportState, 4);
    data().medicine.set(2);
    deliver(GC_SUPPORT_PARTNER{.playerId = OwnUserId, .cure = 2, .player = patient});
    EXPECT_EQ(UserInfo::getMedicine(), 1);
    deliver(GC_SUPPORT_PARTNER{.playerId = OwnUserId, .cure = 0, .player = patient});
    EXPECT_FALSE(data(Partner).HasState(AllStateIndex::InTreatment));

    deliver(GC_RESPAWN{.userId = Partner, .player = with(patient, 300)});
    frames();
    EXPECT_EQ(data(Partner).Hp(), 300);
    EXPECT_EQ(data(Partner).ShowState(), ShowState::None);
    EXPECT_FLOAT_EQ(data(Partner).MoveSpeed(), 300);
    EXPECT_EQ(animation(Partner), "await");
}

TEST_F(BrawlerManagerTest, TheCameraGoesOverToThePartnerWhileTheOwnHeroIsDead) {
    beginPairRun();
    setHp(OwnUserId, 0, 1000);
    EXPECT_EQ(followed(), std::vector{OwnUserId});
    setHp(OwnUserId, 0, -5);
    EXPECT_FALSE(roster.Get());
    EXPECT_TRUE(roster.GetDeadPoint(OwnUserId)) << "the loot flies there";
    EXPECT_FALSE(route->IsActive("GameReviveView"));
    EXPECT_EQ(followed(), std::vector{Partner});

    sync({with(hero(), 0, 500), hero(Partner), monster(-1)});
    wait(0.5f);
    EXPECT_EQ(followed(), std::vector{OwnUserId});
    EXPECT_EQ(animation(), "hurt_await");
    EXPECT_FLOAT_EQ(data().MoveSpeed(), 90);
}

TEST_F(BrawlerManagerTest, APartnerGoesOffLineComesBackAndLeaves) {
    beginPairRun();
    int64_t left = 0;
    listeners += EventManager::addEventListener<GameBrawlerExit>([&](const auto& event) { left = event.userId; });
    Info away = hero(Partner);
    away.playerCombatInfo.isOutLine = 1;
    sync({hero(), away, monster(-1)});
    EXPECT_EQ(data(Partner).ShowState(), ShowState::OutLine);
    deliver(GC_TEAMMATE_RECONNECT{.userId = Partner});
    EXPECT_EQ(data(Partner).ShowState(), ShowState::None);

    sync({hero(), monster(-1)});
    wait(0.3f);
    EXPECT_EQ(left, Partner);
    EXPECT_EQ(brawlersInScene(), 2u);
}

TEST_F(BrawlerManagerTest, WhoIsLeftBehindIsOfferedTheReviveAlsoForAnEarlierDeath) {
    beginPairRun();
    deliver(GC_TEAMMATE_OUTLINE{.userId = Partner});
    EXPECT_EQ(data(Partner).ShowState(), ShowState::OutLine);
    deliver(GC_CHANGE_HP{.userId = OwnUserId, .offsetHp = -500, .curStay = 500});
    deliver(GC_CHANGE_HP{.userId = OwnUserId});
    EXPECT_FALSE(route->IsActive("GameReviveView"));
    deliver(GC_PLAYER_LEAVE{.userId = Partner});
    EXPECT_TRUE(route->IsActive("GameReviveView"));
}

TEST_F(BrawlerManagerTest, APartnerIsShownOneReportLateAlsoAfterALateReport) {
    constexpr int Interval = 20, Delay = 8;
    beginPairRun();
    const float start = brawler(Partner).Point().Get().x;
    const float step = data(Partner).MoveSpeed() / 60;
    const auto walk = [&](int from, int to, int delay) {
        for (int update = from; update < to; ++update) {
            if ((update - delay) % Interval == 0)
                deliver(GC_MOVE_POSITION{
                    .userId = Partner, .x = start + step * static_cast<float>(update - delay), .y = 600});
            frames();
        }
        return static_cast<float>(to) - (brawler(Partner).Point().Get().x - start) / step;
    };
    EXPECT_NEAR(walk(Interval, 10 * Interval, 0), Interval, 2);
    walk(10 * Interval + 1, 11 * Interval, Delay);
    EXPECT_NEAR(walk(11 * Interval, 16 * Interval, 0), Interval, 2);
}

TEST_F(BrawlerManagerTest, AMonsterThatBlowsItselfUpIsRemovedOnce) {
    add({hero(), monster(-1), monster(-2)});
    deliver(GC_CHANGE_HP{.userId = -1, .curHp = 0, .offsetHp = -100, .hitType = 8});
    EXPECT_EQ(data(-1).Hp(), 100);
    BrawlerPrefab& bomb = brawler(-1);
    for (int i = 0; i < 2; ++i) EventManager::dispatchEvent(GameBrawlerSuicide{.userId = -1});
    bomb.PushTempState(AllStateIndex::SuicideEnd);
    wait(0.2f);
    EXPECT_EQ(brawlersInScene(), 2u);
    EXPECT_EQ(dungeon->steps, Steps{});
}

} // namespace
