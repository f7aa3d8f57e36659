#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/dungeon/RoomPlan.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class DungeonRules : public RulesTest {
protected:
    // In the first room, with its first wave.
    void enter(int mode = SoloDungeon) {
        ann.send(CG_MATCH_MAKING{mode, 0, 1, FirstDungeon});
        wait(2);
        ann.send(CG_MOVE_TO_GIVEN_AREA{});
        wait();
    }
    Bot& enterWith(Bot::Character character) {
        Bot& partner = bot(character);
        partner.search(PairDungeon, FirstDungeon);
        enter(PairDungeon);
        return partner;
    }
    server::Run& run() { return *world().matches().runOf(playerOf(ann)); }
    server::Run::Fighter& self() { return *run().fighter(ann.userId()); }
    record::UserInfo& purse() { return playerOf(ann).account.info; }

    void clearRoom() {
        ann.send(CG_MOVE_TO_GIVEN_AREA{});
        ASSERT_TRUE(waitUntil(
            [&] {
                for (const Monster& monster : run().monsters()) run().hurt(monster.id, monster.hp, self());
                return run().isClear();
            },
            10));
    }
    void fell(int64_t userId) { run().hurt(*run().fighter(userId), 100000, -1); }

    Caller& ann = visitor("ann");
};

TEST_F(DungeonRules, TheFirstRoomsLeadStraightToTheirDoor) {
    constexpr Rect Way{650, 60, 50, 980};
    for (uint32_t seed = 0; seed < 400; ++seed) {
        Chance chance(seed);
        const int raidsId = seed % 2 ? TutorialDungeon : FirstDungeon + static_cast<int>(seed / 2) % 10;
        const RoomPlan room = planRoom(raidsId, seed % 2 ? 3 : 1, 1, {}, chance);
        for (const Rect& wall : room.layout->bodys.wall) EXPECT_FALSE(wall.intersects(Way)) << room.layout->id;
    }
}

TEST_F(DungeonRules, WhoOwnsOneGunMeetsAllFiveInTheFirstDungeons) {
    const auto gunIn = [&](int raidsId) {
        purse().maxRaidsId = raidsId;
        ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, raidsId});
        wait(2);
        const int gun = self().gun;
        run().finish(self());
        wait(2);
        return gun;
    };
    const int own = weaponOf(playerOf(ann).account).weaponId;
    std::set<int> guns;
    for (int i = 0; i < 5; ++i) guns.insert(gunIn(FirstDungeon + i));
    EXPECT_EQ(guns.size(), 5u);

    playerOf(ann).account.choseWeapon = 1;
    EXPECT_EQ(gunIn(FirstDungeon + 1), own);

    purse().maxRaidsId = FirstDungeon + 6;
    ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, FirstDungeon + 6});
    wait(2);
    EXPECT_EQ(self().stats.power, tables().hero(own, 3).power) << "later dungeons help a chosen gun as well";
}

TEST_F(DungeonRules, ALentGunComesAtLeastAtTheLevelOfTheOwnOneAndKeepsNothingOfIt) {
    constexpr int Raised = 4;
    const auto gun = [&](int id) { return findIn(purse().ownedWeapons, id, &record::UserOwnWeapon::weaponId); };
    const int own = weaponOf(playerOf(ann).account).weaponId;
    gun(own)->level = Raised;
    purse().maxRaidsId = FirstDungeon + 1;
    ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, FirstDungeon + 1});
    wait(2);
    ASSERT_NE(self().gun, own);
    EXPECT_EQ(self().stats.power, tables().hero(self().gun, Raised).power);
    EXPECT_EQ(gun(self().gun)->level, 1);
}

TEST_F(DungeonRules, ANewcomerWinsTheFirstDungeonWithoutARevive) {
    Bot& newcomer = bot({.aim = 0.7f, .clumsiness = 0.35f});
    newcomer.search(SoloDungeon, FirstDungeon);
    ASSERT_TRUE(waitUntil([&] { return newcomer.result().has_value(); }, 600));

    const auto& earned = newcomer.result()->players.at(0);
    const Account& account = *world().accounts.find(newcomer.userId());
    EXPECT_EQ(newcomer.result()->rank, 1);
    EXPECT_GT(earned.totalHurt, 300);
    EXPECT_EQ(account.info.relivePot, 2);
    EXPECT_EQ(account.info.gold, 1000 + earned.gold);
    EXPECT_FALSE(account.equips.empty());
    EXPECT_EQ(account.equips.size(), earned.equipIds.size());
    EXPECT_EQ(account.info.maxRaidsId, FirstDungeon + 1);
    EXPECT_EQ(newcomer.corrections(), 0) << "the server counts as a client does";
}

TEST_F(DungeonRules, APairGetsThroughEveryDungeon) {
    world().rules.monsterHp = 0.1f;
    Bot& leader = bot({.name = "Lea", .leads = true, .clumsiness = 0});
    Bot& second = bot({.clumsiness = 0});
    for (int raidsId = FirstDungeon; tables().dungeons.contains(raidsId); ++raidsId) {
        leader.search(PairDungeon, raidsId);
        second.search(PairDungeon, raidsId);
        wait(3);
        ASSERT_TRUE(waitUntil([&] { return leader.result() && second.result(); }, 900)) << raidsId;
        EXPECT_EQ(second.result()->rank, 1);
        EXPECT_EQ(second.result()->players.size(), 2u);
    }
    EXPECT_EQ(leader.corrections() + second.corrections(), 0);
}

TEST_F(DungeonRules, EveryRoomLeadsFromItsEntranceToItsDoor) {
    for (const auto& [id, room] : tables().rooms) {
        const Floor floor(room, {id == 10000 ? 525 : 675, 120});
        EXPECT_LT(floor.spotNear(floor.door()).distanceTo(floor.door()), 45) << id;
        EXPECT_LT(floor.spots().front().y, 180) << id;
    }
}

TEST_F(DungeonRules, EveryMonsterFindsItsWayAndAttacksFromWithinView) {
    Chance chance(3);
    auto room = tables().rooms.begin();
    for (const auto& [modelId, species] : bestiary()) {
        const MapLayout& layout = (++room)->second;
        SCOPED_TRACE(fmt::format("{} in {}", modelId, layout.id));
        const Floor floor(layout, {675, 120});
        const Vec2 prey = floor.spotNear({675, 120});
        Monster monster(-1, {&species, 100, 1, 150}, floor.spots().back(), Clock::now());
        int attacks = 0;
        for (int step = 0; step < 600 && attacks < 3; ++step) {
            Clock::advance(0.05);
            const Vec2 at = monster.position();
            ASSERT_TRUE(layout.IsFree({at - Vec2{20, 0}, {40, 30}}));
            const auto deed = monster.isBusy() ? std::nullopt : monster.act({floor, chance, 1, prey}, 1);
            if (!deed || !deed->as<GC_PLAYER_SHOOT>()) continue;
            ++attacks;
            EXPECT_LE(std::abs(at.x - prey.x), Monster::View.x);
            EXPECT_LE(std::abs(at.y - prey.y), Monster::View.y);
        }
        EXPECT_EQ(attacks, 3);
    }
}

TEST_F(DungeonRules, TheSlimeKingWaitsHalfwayAndCallsOthers) {
    constexpr int Raid = FirstDungeon + 1;
    purse().maxRaidsId = Raid;
    ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, Raid});
    wait(2);
    while (run().level() < tables().dungeons.at(Raid).levels / 2) {
        clearRoom();
        ann.send(CG_NEXT_LEVEL{run().level()});
    }
    ann.send(CG_MOVE_TO_GIVEN_AREA{});
    wait();
    ASSERT_EQ(run().monsters().size(), 1u);
    EXPECT_TRUE(waitUntil([&] { return run().monsters().size() == 3; }, 60));
    EXPECT_EQ(ann.heard<GC_ADD_PVE_ROLE>().back().addType, 1);
}

TEST_F(DungeonRules, ABossLastsHoweverHardItIsBeaten) {
    for (const int power : {100, 300, 900}) {
        enter();
        while (run().level() < tables().dungeons.at(FirstDungeon).levels) {
            clearRoom();
            ann.send(CG_NEXT_LEVEL{run().level()});
        }
        ann.send(CG_MOVE_TO_GIVEN_AREA{});
        wait();
        const double start = Clock::now();
        while (!run().isClear()) {
            run().hurt(run().monsters().front().id, power, self());
            wait(0.4f);
        }
        EXPECT_NEAR(Clock::now() - start, 33, 9) << power;
        run().finish(self());
        wait(2);
    }
}

TEST_F(DungeonRules, TheRoomsBeyondTheLastPayLittle) {
    enter();
    const int levels = tables().dungeons.at(FirstDungeon).levels;
    const auto goldOfRoom = [&] {
        const int before = self().loot().gold;
        clearRoom();
        ann.send(CG_NEXT_LEVEL{run().level()});
        return self().loot().gold - before;
    };
    int usual = 0;
    while (run().level() < levels) usual = goldOfRoom();
    goldOfRoom();
    const size_t pieces = self().loot().equipIds.size();
    for (int i = 0; i < 4; ++i) EXPECT_LT(goldOfRoom(), usual);
    EXPECT_EQ(self().loot().equipIds.size(), pieces);
}

TEST_F(DungeonRules, SeriousPunchesFinishWhoIsNearlyBeaten) {
    constexpr int Knuckles = 10022, KnockOut = 7;
    for (record::UserOwnWeapon& gun : purse().ownedWeapons) gun.state = gun.weaponId == Knuckles;
    world().rules.lendsGuns = false;
    enter();
    const Monster& monster = run().monsters().front();
    ann.send(CG_USE_HERO_SKILL{});
    const auto blow = [&] { return ask<GC_CHANGE_HP>(ann, CG_PLAYER_HIT{ann.userId(), monster.id}); };
    EXPECT_EQ(blow().hitType, 0);
    run().hurt(monster.id, monster.hp - monster.plan.hp / 4, self());
    wait();
    EXPECT_EQ(blow().hitType, KnockOut);
    EXPECT_FALSE(monster.isAlive());
}

TEST_F(DungeonRules, OnlyOwnHitsAndHitsOnOneselfCount) {
    Bot& partner = enterWith({.fights = false, .clumsiness = 0});
    const Monster& monster = run().monsters().front();
    ann.inbox.clear();
    ann.send(CG_PLAYER_HIT{partner.userId(), monster.id});
    ann.send(CG_PLAYER_HIT{monster.id, partner.userId()});
    ann.send(CG_PLAYER_HIT{ann.userId(), partner.userId()});
    ann.send(CG_PLAYER_HIT{-999, ann.userId()});
    wait();
    EXPECT_TRUE(ann.heard<GC_CHANGE_HP>().empty());

    for (int bullet = 0; bullet < 5; ++bullet) ann.send(CG_PLAYER_HIT{monster.id, ann.userId()});
    wait();
    EXPECT_LT(only<GC_CHANGE_HP>(ann).curHp, self().stats.hp) << "a volley hurts once";
    for (int bullet = 0; bullet < 50; ++bullet) ann.send(CG_PLAYER_HIT{ann.userId(), monster.id});
    EXPECT_EQ(self().kills, 1);
}

TEST_F(DungeonRules, FireBurnsOnAndASkillHasToCoolDown) {
    enter();
    const Monster& monster = run().monsters().front();
    EXPECT_EQ(ask<GC_ADD_PVE_BUFF>(ann, CG_PLAYER_HIT{ann.userId(), monster.id, 1, 5000045}).buffId, 700010);
    const int hp = monster.hp;
    wait(4);
    EXPECT_LT(monster.hp, hp);
    only<GC_REMOVE_PVE_BUFF>(ann);

    EXPECT_GT(ask<GC_USE_HERO_SKILL>(ann, CG_USE_HERO_SKILL{}).lastSkillTime, 0);
    EXPECT_EQ(only<GC_ADD_PVE_BUFF>(ann).buffId, 700026);
    EXPECT_EQ(ask<GC_USE_HERO_SKILL>(ann, CG_USE_HERO_SKILL{}).errMsg, "CoolingDown");
    wait(tables().buffs.at(700026).coolDown);
    EXPECT_EQ(ask<GC_USE_HERO_SKILL>(ann, CG_USE_HERO_SKILL{}).errMsg, "");
}

TEST_F(DungeonRules, RepeatedRequestsChooseAndAdvanceOnce) {
    enter();
    EXPECT_EQ(ask<GC_NEXT_LEVEL>(ann, CG_NEXT_LEVEL{1}).errorCode, 1);
    clearRoom();
    const auto offer = ask<GC_PVE_BATTLE_BUFF>(ann, CG_PVE_BATTLE_BUFF{});
    ASSERT_EQ(offer.buffArr.size(), 3u);
    EXPECT_EQ(offer.choiseLv, 2);
    world().switches.repeat("CG_CHOICE_BUFF");
    EXPECT_EQ(ask<GC_CHOICE_BUFF>(ann, CG_CHOICE_BUFF{2}).buff.id, offer.buffArr[2].id);
    world().switches.repeat("CG_NEXT_LEVEL");
    const auto next = ask<GC_NEXT_LEVEL>(ann, CG_NEXT_LEVEL{1});
    EXPECT_EQ(run().level(), 2);
    EXPECT_LT(next.pvePlayerInfo.playerCombatInfo.y, 200);
    EXPECT_EQ(next.pvePlayerInfo.choiseArr.size(), 1u);
}

TEST_F(DungeonRules, AnAbilityIsOfferedWhereverTheRunLeadsOn) {
    for (const int raidsId : {TutorialDungeon, FirstDungeon}) {
        ann.send(CG_MATCH_MAKING{SoloDungeon, 0, 1, raidsId});
        wait(2);
        while (run().level() < tables().dungeons.at(raidsId).levels) {
            clearRoom();
            ann.send(CG_NEXT_LEVEL{run().level()});
        }
        clearRoom();
        const auto last = ask<GC_PVE_BATTLE_BUFF>(ann, CG_PVE_BATTLE_BUFF{});
        EXPECT_EQ(last.buffArr.empty(), raidsId == TutorialDungeon);
        run().finish(self());
        wait(2);
    }
}

TEST_F(DungeonRules, AnExtraChoiceIsPaidOnceAndBeforeItIsTaken) {
    enter();
    // With -1 the player declines, before the news of the payment is there.
    for (const int index : {0, -1}) {
        do {
            clearRoom();
            ann.send(CG_NEXT_LEVEL{run().level()});
        } while (run().level() % 4 > 0);
        clearRoom();
        world().switches.repeat("CG_CHOICE_BUFF");
        EXPECT_EQ(ask<GC_CHOICE_BUFF>(ann, CG_CHOICE_BUFF{0}).buffs.at(0).baseType, 1);
        ann.send(CG_COST_ADV_ADD_BUFF{FirstDungeon, 1});
        ann.send(CG_COST_ADV_ADD_BUFF{FirstDungeon, 1});
        EXPECT_TRUE(ask<GC_CHOICE_BUFF>(ann, CG_CHOICE_BUFF{index}).buffs.empty());
    }
    EXPECT_EQ(purse().gems, 20);
    EXPECT_EQ(self().grown.size(), 10u);
}

TEST_F(DungeonRules, TheDigestMendsWhatWasLost) {
    Bot& player = bot({.clumsiness = 0});
    for (const char* lost :
         {"GC_ADD_PVE_ROLE", "GC_ADD_PVE_ROLE", "GC_CHOICE_BUFF", "GC_NEXT_LEVEL", "GC_PVE_GAME_OVER"})
        world().switches.lose(lost);
    player.search(SoloDungeon, FirstDungeon);
    ASSERT_TRUE(waitUntil([&] { return player.result().has_value(); }, 600));
    EXPECT_EQ(player.result()->rank, 1);
    EXPECT_GE(player.corrections(), 3);
}

TEST_F(DungeonRules, RevivesCostOnceAndEndAtFive) {
    enter();
    purse().gems = 3;
    const std::pair<AnyMessage, std::string> steps[] = {{CG_NEWWATCH_SOLO_REVIVE{}, ""},
                                                        {CG_NEWWATCH_SOLO_REVIVE{}, ""},
                                                        {CG_NEWWATCH_SOLO_REVIVE{}, "NoPotion"},
                                                        {CG_NEWWATCH_SOLO_GEMS_REVIVE{}, ""},
                                                        {CG_NEWWATCH_SOLO_GEMS_REVIVE{}, "NotEnoughGems"},
                                                        {CG_WATCH_ADV_REVIVE{}, ""},
                                                        {CG_WATCH_ADV_REVIVE{}, ""},
                                                        {CG_WATCH_ADV_REVIVE{}, "NoRevivesLeft"}};
    for (const auto& [request, refusal] : steps) {
        fell(ann.userId());
        if (refusal.empty()) world().switches.repeat(request.name());
        EXPECT_EQ(ask<GC_RESPAWN>(ann, request).errMsg, refusal) << request.name();
        EXPECT_EQ(self().isDead(), !refusal.empty());
    }
    wait(100);
    EXPECT_EQ(only<GC_PVE_GAME_OVER>(ann).rank, 2);
}

TEST_F(DungeonRules, ACompanionLeavesTheFightToAPartnerWhoIsWell) {
    const Bot& bot = enterWith({.rescues = false, .holdsBack = true, .clumsiness = 0});
    Run::Fighter& companion = *run().fighter(bot.userId());
    run().placeTarget(companion.at + Vec2{0, 100}, 1'000'000);
    const int64_t target = run().monsters().back().id;
    for (const Monster& monster : run().monsters()) {
        if (monster.id != target) run().hurt(monster.id, monster.hp, companion);
    }
    const auto damageDone = [&] {
        const int before = companion.damageDealt;
        wait(20);
        return companion.damageDealt - before;
    };
    const int atLeisure = damageDone();
    EXPECT_GT(atLeisure, 0) << "it goes on even if the partner does nothing";
    run().hurt(self(), self().hp * 2 / 3, target);
    EXPECT_GT(damageDone(), 2 * atLeisure) << "the partner needs help";
    self().hp = self().stats.hp;
    run().hurt(self(), 1, target);
    EXPECT_LT(damageDone(), 2 * atLeisure);
    run().hurt(target, 500'000, self());
    EXPECT_GT(damageDone(), 2 * atLeisure) << "the partner is ahead";
}

TEST_F(DungeonRules, PartnersRescueEachOther) {
    Bot& partner = enterWith({.fights = false, .clumsiness = 0});
    fell(ann.userId());
    EXPECT_EQ(self().stay, 1000);
    EXPECT_TRUE(waitUntil([&] { return self().hp > 0; }, 8));

    fell(partner.userId());
    const Vec2 there = run().fighter(partner.userId())->at;
    ann.send(CG_MOVE_POSITION{there.x, there.y + 600, 1});
    EXPECT_EQ(ask<GC_SUPPORT_PARTNER>(ann, CG_SUPPORT_PARTNER{1, 2, partner.userId()}).errMsg, "CannotRescue");
    ann.send(CG_MOVE_POSITION{there.x, there.y, 1});
    ann.send(CG_SUPPORT_PARTNER{1, 2, partner.userId()});
    wait(2);
    ann.send(CG_SUPPORT_PARTNER{0, 3, partner.userId()});
    wait(6);
    EXPECT_TRUE(ann.heard<GC_RESPAWN>().empty());
    world().switches.repeat("CG_SUPPORT_PARTNER");
    EXPECT_EQ(ask<GC_RESPAWN>(ann, CG_SUPPORT_PARTNER{2, 4, partner.userId()}).userId, partner.userId());
    EXPECT_EQ(only<GC_SYN_OTHERS_BUFFS>(ann).othersBuffds.at(0).userId, partner.userId()) << "keeps the abilities";
    EXPECT_EQ(purse().relivePot, 1);
    wait(4);
    EXPECT_EQ(partner.corrections(), 0);
}

TEST_F(DungeonRules, WhoBleedsOutIsBackWhenTheRoomIsClearedAndTwoDownEndTheRun) {
    Bot& partner = enterWith({.rescues = false, .fights = false, .clumsiness = 0});
    fell(ann.userId());
    EXPECT_TRUE(waitUntil([&] { return self().isDead(); }, 30));
    partner.character.fights = true;
    EXPECT_TRUE(waitUntil([&] { return self().hp > 0; }, 60));

    fell(ann.userId());
    fell(partner.userId());
    wait(5);
    EXPECT_EQ(only<GC_PVE_GAME_OVER>(ann).players.size(), 2u);
    EXPECT_EQ(ask<GC_BATTLE_LOGS>(ann, CG_BATTLE_LOGS{ann.userId()}).logInfos.at(0).cups, -1);
    EXPECT_TRUE(partner.result());
    EXPECT_EQ(partner.corrections(), 0);
}

TEST_F(DungeonRules, ARescueEndsForBothWhenTheHelperFalls) {
    Bot& partner = enterWith({.rescues = false, .fights = false, .clumsiness = 0});
    fell(partner.userId());
    const Vec2 there = run().fighter(partner.userId())->at;
    ann.send(CG_MOVE_POSITION{there.x, there.y, 1});
    ann.send(CG_SUPPORT_PARTNER{1, 2, partner.userId()});
    wait(1);
    ann.inbox.clear();
    fell(ann.userId());
    wait();
    const auto told = only<GC_SUPPORT_PARTNER>(ann);
    EXPECT_EQ(std::tuple(told.cure, told.player.playerCombatInfo.userId), std::tuple(0, partner.userId()));
}

TEST_F(DungeonRules, WhoComesBackFromASilenceIsToldThatHeIsThere) {
    enterWith({.fights = false, .clumsiness = 0});
    world().switches.victim = ann.userId();
    world().switches.silent = true;
    wait(9);
    EXPECT_FALSE(self().online);
    world().switches.silent = false;
    const auto everybody = ask<GC_SYN_PVE_PLAYER>(ann, CG_BATTLE_STATE{.playerState = -100, .raidsLevel = 1});
    for (const auto& fighter : everybody.playerInfos)
        EXPECT_EQ(fighter.playerCombatInfo.isOutLine, 0) << fighter.playerCombatInfo.nickname;
}

TEST_F(DungeonRules, WhoIsLeftBehindKeepsTheRevives) {
    Bot& partner = enterWith({.rescues = false, .fights = false, .clumsiness = 0});
    fell(ann.userId());
    world().matches().runOf(playerOf(ann))->drop(*world().player(partner.userId()));
    EXPECT_TRUE(self().isDead()) << "nobody could help";
    wait(10);
    EXPECT_EQ(ask<GC_RESPAWN>(ann, CG_NEWWATCH_SOLO_REVIVE{}).errMsg, "");
    EXPECT_GT(self().hp, 0);
}

TEST_F(DungeonRules, TheDeadWaitAMinuteForAPartnerWhoStaysAway) {
    const Bot& partner = enterWith({.rescues = false, .fights = false, .clumsiness = 0});
    // As with a player who still reads the last run's result.
    world().player(partner.userId())->battle = 0;
    fell(ann.userId());
    EXPECT_TRUE(waitUntil([&] { return run().isAlone(); }, 70));
    EXPECT_EQ(ask<GC_RESPAWN>(ann, CG_NEWWATCH_SOLO_REVIVE{}).errMsg, "");
}

TEST_F(DungeonRules, ANewLoginGoesBackIntoTheFight) {
    enter();
    Caller& again = stranger();
    EXPECT_EQ(ask<GC_REQUEST_LOGIN>(again, CG_REQUEST_LOGIN{.deviceId = "ann"}).levelId, 0);
    again.send(CG_MATCHING_STATE{});
    wait(1);
    const auto start = only<GC_SWITCH_TO_BATTLE_GROUND>(again);
    EXPECT_EQ(start.group, 1);
    EXPECT_EQ(only<GC_ADD_PVE_ROLE>(again).playerInfos.size(), 1 + run().monsters().size());
    EXPECT_EQ(ask<GC_CHECK_BATTLE_RESULT>(again, CG_RECONNECT_CHECK_BATTLE_KEY{start.battleKey}).result, 1);
    EXPECT_EQ(ask<GC_CHECK_BATTLE_RESULT>(again, CG_RECONNECT_CHECK_BATTLE_KEY{"guess"}).result, 0);
}

TEST_F(DungeonRules, AnInterruptedRunIsPaidOnceAtTheNextLogin) {
    enter();
    clearRoom();
    const int earned = self().loot().gold;
    restartServer();
    Caller& again = stranger();
    const auto login = ask<GC_REQUEST_LOGIN>(again, CG_REQUEST_LOGIN{.deviceId = "ann"});
    EXPECT_EQ(login.levelId, 1);
    ASSERT_EQ(login.raidsInfos.size(), 1u) << "the progress counts at once";
    EXPECT_EQ(login.raidsInfos[0].maxLevel, 1);
    EXPECT_EQ(ask<GC_GIVEUP_LAST_RAIDS>(again, CG_GIVEUP_LAST_RAIDS{1}).addGold, earned);
    EXPECT_EQ(ask<GC_GIVEUP_LAST_RAIDS>(again, CG_GIVEUP_LAST_RAIDS{1}).addGold, 0);
    EXPECT_EQ(playerOf(again).account.info.gold, 1000 + earned);
    const auto& deeds = playerOf(again).account.tasks.deeds;
    EXPECT_EQ(deeds.at(static_cast<size_t>(Deed::Adventure)), 1);
    EXPECT_GT(deeds.at(static_cast<size_t>(Deed::Monster)), 0);
}

// The client never asks for the settlement of a training.
TEST_F(DungeonRules, AnInterruptedTrainingIsPaidAtTheNextLoginAndShownInTheVillage) {
    Account& account = playerOf(ann).account;
    const int piece = tables().dungeons.at(TutorialDungeon).awards.front();
    account.unfinishedRun = {.raidsId = TutorialDungeon, .levelId = 2, .gold = 30, .equipIds = {piece}};
    const int64_t gold = account.info.gold + 30;
    restartServer();
    Caller& again = stranger();
    const auto login = ask<GC_REQUEST_LOGIN>(again, CG_REQUEST_LOGIN{.deviceId = "ann"});
    EXPECT_EQ(std::tuple(login.levelId, login.userInfo.gold), std::tuple(0, gold));
    again.send(CG_SCENE_MOVE{.isFirst = 1});
    const auto paid = ask<GC_GET_REWARD>(again, CG_SCENE_MOVE{});
    ASSERT_EQ(paid.rewards.size(), 2u);
    EXPECT_EQ(std::tuple(paid.rewards[0].count, paid.rewards[1].id, paid.currentGold), std::tuple(30, piece, gold));
    EXPECT_EQ(playerOf(again).account.equips.size(), 1u);
}

TEST_F(DungeonRules, AResultIsMultipliedOnce) {
    enter();
    clearRoom();
    const auto result = ask<GC_PVE_GAME_OVER>(ann, CG_FINISH_NOW{});
    for (int i = 0; i < 2; ++i) ann.send(CG_WATCH_ADV_BATTLE_REWARD{"advert", result.gameId});
    EXPECT_EQ(purse().gold, 1000 + 2 * result.players.at(0).gold);
    EXPECT_EQ(ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{}).success, 1);
}

} // namespace
