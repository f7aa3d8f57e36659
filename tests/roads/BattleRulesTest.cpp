#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "game/Enums.h"
#include "tests/roads/MatchRules.h"

using namespace server;

namespace {

class BattleOnlooker final : public Onlooker {
public:
    explicit BattleOnlooker(Caller& caller)
        : Onlooker(caller, {.sceneState = 1, .itemState = -1, .gasState = -1, .equipState = -1, .equipLvState = -1}) {}

private:
    void hear(const AnyMessage& message) override {
        const auto correct = [&](int& count, int truth) {
            ++corrections;
            count = truth;
        };
        if (message.as<GC_START_BATTLE>()) digest.sceneState = 2;
        if (const auto* added = message.as<GC_ADD_PVP_ROLE>()) digest.playerState += added->playerInfos.size();
        if (message.as<GC_PLAYER_LEAVE>() || message.as<GC_PVP_PLAYER_JUMP>() || message.as<GC_PLAYER_FALLING_DOWN>() ||
            message.as<GC_PVP_RESPAWN>())
            ++digest.playerState;
        if (const auto* health = message.as<GC_CHANGE_HP>()) {
            const bool fell = health->offsetHp < 0 && health->curHp <= 0;
            const bool bledOut = health->curHp <= 0 && health->offsetStay != 0 && health->curStay <= 0;
            digest.playerState += fell || bledOut;
        }
        if (message.as<GC_CREATE_BUFF>() || message.as<GC_REMOVE_BUFF>()) ++digest.buffState;
        if (const auto* added = message.as<GC_ADD_ITEMS>()) digest.itemState += added->item.size();
        if (const auto* opened = message.as<GC_OPEN_BOX>()) digest.itemState += opened->items.size();
        if (message.as<GC_REMOVE_ITEM>()) ++digest.itemState;
        if (message.as<GC_GAS_READY>() || message.as<GC_GAS_SPREAD>()) ++digest.gasState;
        if (const auto* taken = message.as<GC_EQUIP_ITEM>()) {
            digest.equipState += isOwn(taken->userId);
            digest.equipLvState += tables().mapItems.at(taken->item.id).type <= 6;
        }
        if (const auto* healing = message.as<GC_START_HEAL>()) digest.equipState += healing->errMsg.empty();
        if (const auto* prop = message.as<GC_CREATE_GRENADE_ZONE>()) digest.equipState += isOwn(prop->userId);

        if (const auto* sync = message.as<GC_SYN_PVP_PLAYER>()) correct(digest.playerState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_NEW_PVP_BATTLE_BUFF>()) correct(digest.buffState, sync->buffState);
        if (const auto* sync = message.as<GC_SYN_ITEMS>()) correct(digest.itemState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_GAS>()) correct(digest.gasState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_EQUIP>()) correct(digest.equipState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_PLAYER_EQUIP_LV>()) correct(digest.equipLvState, sync->equipLvState);
    }
};

class BattleRules : public MatchRules<BattleOnlooker> {
protected:
    Battle& battle() override { return world().matches().battleOf(playerOf(ann))->battle(); }
    // Puts the item at the player's feet and takes it.
    void take(int itemId, int number = 1) {
        for (const auto& [key, item] : battle().items()) {
            if (item.id != itemId) continue;
            self().standAt(item.at);
            ann.send(CG_PICK_UP_ITEM{key});
            play(0.2);
            if (--number == 0) return;
        }
        FAIL() << "no such item lies there: " << itemId;
    }
    void defeat(Contender& who) {
        who.place = Contender::Place::Ground;
        while (who.isAlive()) battle().hurt(who, 5000, {});
    }
};

TEST_F(BattleRules, APartnerWhoseClientHasDiedIsSoonShownAsOffline) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(land());
    expectToMiss(bob);

    // A client that missed it, or has restarted, learns it, too. He is back also if he has died meanwhile.
    world().switches.silent = true;
    play(12);
    forgetNews();
    play(4);
    expectToHear<GC_TEAMMATE_OUTLINE>(bob);
    Contender& lost = *battle().contender(bob.userId());
    while (lost.isAlive()) battle().hurt(lost, 5000, {});
    forgetNews();
    world().switches.silent = false;
    play(4);
    expectToHear<GC_TEAMMATE_RECONNECT>(bob);
}

TEST_F(BattleRules, OneJoinsLootsFightsAndGoesHomeWithAResult) {
    constexpr int Grenade = 5019;
    auto& ownProps = playerOf(ann).account.camp.props;
    ownProps = {{Grenade, ItemType::PVP_PROP, 3}};
    enter();
    ASSERT_TRUE(land());
    EXPECT_EQ(self().props.at(Grenade), 1);
    EXPECT_EQ(ownProps.at(0).count, 2);
    const Vec2 at = self().at();
    play(2);
    EXPECT_EQ(self().at(), at) << "nobody else plays her";
    onlooker->corrections = 0;
    take(ItemIds::Bandage);
    take(10002);
    take(10003);
    EXPECT_EQ(self().gun, 10003);

    // A hit with a gun, and one that is not hers to report.
    const auto isUp = [](const Contender& who) { return who.who.isRival && who.stands(); };
    ASSERT_TRUE(playUntil([&] { return std::ranges::any_of(battle().contenders(), isUp); }, 30));
    Contender& rival = *std::ranges::find_if(battle().contenders(), isUp);
    const int before = rival.hp;
    ann.send(CG_PLAYER_HIT{.attackUserId = ann.userId(), .hitUserId = rival.id(), .id = 10003, .bulletNumber = 2});
    ann.send(CG_PLAYER_HIT{.attackUserId = -2, .hitUserId = rival.id(), .id = SniperRifle, .bulletNumber = 1});
    play(0.1);
    EXPECT_LT(rival.hp, before);
    EXPECT_GT(rival.hp, before - 300);

    const int64_t gold = playerOf(ann).account.info.gold;
    ASSERT_TRUE(playUntil([&] { return !ann.heard<GC_PVP_GAME_OVER>().empty(); }, 400));
    // A player whose fall ends the battle hears of both at once.
    const GC_PVP_GAME_OVER result = ann.heard<GC_PVP_GAME_OVER>().back();
    EXPECT_EQ(playerOf(ann).account.info.gold, gold + result.players.at(0).gold);
    EXPECT_EQ(result.overType, 1);
    EXPECT_EQ(onlooker->corrections, 0) << "the server counts as a client does";

    EXPECT_EQ(ask<GC_PVP_CHECK_GAME_OVER>(ann, CG_PVP_CHECK_GAME_OVER{}).rank, result.rank);
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    const auto season = ask<GC_SEASON_DETAIL>(ann, CG_SEASON_DETAIL{ann.userId()}).seasonScoreList;
    ASSERT_EQ(season.size(), 2u);
    EXPECT_EQ(season[0].gameTimes, 1);
    EXPECT_EQ(season[0].totalDamage, result.players[0].totalDamage);
    const auto logs = ask<GC_BATTLE_LOGS>(ann, CG_BATTLE_LOGS{ann.userId()}).logInfos;
    ASSERT_EQ(logs.size(), 1u) << "the result was asked for twice";
    EXPECT_EQ(logs[0].rank, result.rank);
    EXPECT_FALSE(ask<GC_PVP_CHECK_GAME_OVER>(ann, CG_PVP_CHECK_GAME_OVER{}).ErrMessage.empty());
}

TEST_F(BattleRules, WhoComesBackFindsTheBattleAsItIs) {
    enter();
    ASSERT_TRUE(land());
    take(ItemIds::Bandage);
    take(10002);

    onlooker.emplace(ann);
    ann.inbox.clear();
    ann.send(CG_MATCHING_STATE{});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 4));
    play(1);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).sceneState, 2);
    EXPECT_TRUE(ann.heard<GC_START_BATTLE>().empty()) << "she has landed";
    EXPECT_EQ(only<GC_SYN_PVP_PLAYER>(ann).playerInfos.size(), battle().contenders().size()) << "also who still flies";
    const auto gear = only<GC_SYN_EQUIP>(ann).playerEquips;
    const auto own = std::find_if(gear.begin(), gear.end(), [&](auto& each) { return each.userId == ann.userId(); });
    EXPECT_EQ(own->items.size(), 2u);
    EXPECT_EQ(only<GC_SYN_ITEMS>(ann).highzone.size(), 3u);
}

TEST_F(BattleRules, AComputerPartnerJumpsAlongAndHelps) {
    enter(PairBattle);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).partnerInfos.size(), 2u);
    ASSERT_TRUE(land());
    Contender& partner = *battle().partnerOf(self());
    ASSERT_TRUE(playUntil([&] { return partner.place == Contender::Place::Ground; }, 3));
    EXPECT_LT(partner.at().distanceTo(self().at()), 700);

    // Nobody comes near meanwhile.
    for (Contender& other : battle().contenders()) {
        if (other.team != self().team) other.standAt({7000, 1000});
    }
    for (int i = 0; i < 9; ++i)
        ann.send(CG_PLAYER_HIT{.attackUserId = -7, .hitUserId = ann.userId(), .id = Pan, .bulletNumber = 1});
    ASSERT_TRUE(playUntil([&] { return self().isDown(); }, 2));
    EXPECT_TRUE(playUntil([&] { return self().hp > 0; }, 20));
    EXPECT_FALSE(ann.heard<GC_PVP_RESPAWN>().empty());
}

TEST_F(BattleRules, WhoStraysIntoThePortalHasTimeToCallItOff) {
    constexpr double TimeToReadAndClick = 2.5;
    ann.send(CG_MATCH_MAKING{SoloBattle});
    wait(TimeToReadAndClick);
    ann.send(CG_CANCEL_MATCH_MAKING{});
    wait(5);
    EXPECT_EQ(only<GC_CANCEL_MATCH_MAKING>(ann).success, 1);
    EXPECT_TRUE(ann.heard<GC_BATTLE_KEY>().empty());
}

TEST_F(BattleRules, WhoComesWhileOthersWaitFightsWithThemAndWatchesToTheEnd) {
    Caller& bob = visitor("bob");
    enter();
    EXPECT_TRUE(playUntil([&] { return battle().contenders().size() == 4; }, 1));
    bob.send(CG_MATCH_MAKING{SoloBattle});
    ASSERT_TRUE(playUntil([&] { return !bob.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 2));
    ASSERT_TRUE(battle().contender(bob.userId()));
    EXPECT_NE(battle().contender(bob.userId())->team, self().team);
    ASSERT_TRUE(land());
    EXPECT_EQ(battle().contenders().size(), 10u);

    ASSERT_TRUE(playUntil([&] { return battle().contender(bob.userId())->place == Contender::Place::Ground; }, 20));
    defeat(*battle().contender(bob.userId()));
    wait();
    EXPECT_GT(only<GC_PVP_GAME_OVER>(bob).alive, 1);
    const auto isAnnWatchedWhileBobSees = [&](const Contender& who) {
        bob.send(CG_WATCH_BATTLE_PLAYER{.playerId = bob.userId(), .userId = who.id(), .iswatch = 1});
        wait();
        return ann.heard<GC_WATCH_BATTLE_PLAYER>().back().isshow == 1;
    };
    EXPECT_TRUE(isAnnWatchedWhileBobSees(self()));
    EXPECT_EQ(ask<GC_WATCH_BATTLE_PLAYER>(ann, CG_BATTLE_STATE{}).isshow, 1) << "for a client that has restarted";
    EXPECT_FALSE(isAnnWatchedWhileBobSees(battle().contenders().back()));
    battle().leave(battle().contenders().back());
    for (Contender& who : battle().contenders()) {
        if (&who != &self()) defeat(who);
    }
    wait();
    EXPECT_EQ(bob.heard<GC_PVP_GAME_OVER>().back().alive, 1);
    EXPECT_EQ(bob.heard<GC_PVP_GAME_OVER>().back().rank, 10);
    EXPECT_EQ(bob.heard<GC_PVP_GAME_OVER>().back().total, 10) << "also who has left";
    EXPECT_EQ(only<GC_PVP_GAME_OVER>(ann).rank, 1);
}

TEST_F(BattleRules, TheFallenPartnerOfAPlayerWhoLeavesGetsTheTeamsPlace) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(land());
    defeat(*battle().contender(bob.userId()));
    const int lastTeam = battle().contenders().back().team;
    for (Contender& who : battle().contenders()) {
        if (who.team != self().team && who.team != lastTeam) defeat(who);
    }
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    wait();
    EXPECT_EQ(bob.heard<GC_PVP_GAME_OVER>().back().overType, 1);
    EXPECT_EQ(bob.heard<GC_PVP_GAME_OVER>().back().rank, 2);
}

TEST_F(BattleRules, ThePartnersResultNamesWhatAPlayerWhoLeftAfterDyingWasPaid) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(land());
    const int64_t before = playerOf(bob).account.info.gold;
    defeat(*battle().contender(bob.userId()));
    ask<GC_LEAVE_ROOM>(bob, CG_LEAVE_ROOM{});
    for (Contender& who : battle().contenders()) {
        if (who.team != self().team) defeat(who);
    }
    wait();
    const GC_PVP_GAME_OVER result = only<GC_PVP_GAME_OVER>(ann);
    EXPECT_EQ(result.rank, 1);
    EXPECT_EQ(result.players.back().gold, playerOf(bob).account.info.gold - before);
}

TEST_F(BattleRules, WhoMissesTheEndOfThePairIsToldAgainWhileOthersFightOn) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    ASSERT_TRUE(land());
    defeat(*battle().contender(bob.userId()));
    defeat(self());
    wait();
    ASSERT_GT(battle().teamsLeft(), 1);
    EXPECT_EQ(ask<GC_PVP_GAME_OVER>(bob, CG_BATTLE_STATE{}).overType, 1);
}

TEST_F(BattleRules, NobodyTakesThePlaceOfAPartnerWhoLeavesTheWaitingArea) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    ask<GC_LEAVE_ROOM>(bob, CG_LEAVE_ROOM{});
    ASSERT_TRUE(land());
    EXPECT_EQ(battle().partnerOf(self()), nullptr) << "the player would take that partner for an enemy";
}

TEST_F(BattleRules, WhoMissedTheAnswerCanStillLeaveTheLeader) {
    Caller& bob = visitor("bob");
    teamWith(bob);
    enter(PairBattle);
    const auto leaves = [&] { return ask<GC_AUTO_FOLLOW_JUMP>(bob, CG_AUTO_FOLLOW_JUMP{0}).FollowId == bob.userId(); };
    EXPECT_TRUE(leaves());
    EXPECT_TRUE(leaves()) << "asked again";
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    wait();
    EXPECT_TRUE(battle().contender(bob.userId())->followsLeader) << "as a client that comes back shows it";
    leaves();
    self().place = Contender::Place::Ground;
    bob.send(CG_AUTO_FOLLOW_JUMP{1});
    wait();
    EXPECT_FALSE(battle().contender(bob.userId())->followsLeader) << "the leader has jumped already";
}

TEST_F(BattleRules, NoRivalIsCalledLikeAPlayer) {
    world().rules.rivals = 16; // as many as there are names for them
    playerOf(ann).account.info.nickName = "Maple";
    enter();
    ASSERT_TRUE(land());
    std::set<std::string> names;
    for (const Contender& who : battle().contenders()) names.insert(who.who.name);
    EXPECT_EQ(names.size(), 16u);
}

TEST_F(BattleRules, NobodyIsArmedBesideANewcomerWhoHasJustLanded) {
    enter();
    ASSERT_TRUE(land());
    Contender& rival = battle().contenders().back();
    ASSERT_TRUE(playUntil([&] { return rival.place == Contender::Place::Ground; }, 30));
    self().landsAt = Clock::now();
    rival.gun = SniperRifle;
    rival.standAt(self().at() + Vec2{100, 0});
    play(8);
    EXPECT_EQ(self().hp, self().maxHp);
    EXPECT_GT(rival.at().distanceTo(self().at()), 500);
}

TEST_F(BattleRules, IvyHealsAtRestAndDukeHasMoreHp) {
    constexpr int Ivy = 3, Duke = 5, Wound = 200;
    enter();
    self().who.heroId = Ivy;
    Contender& duke = battle().contenders().back();
    duke.who.heroId = Duke;
    ASSERT_TRUE(land());
    EXPECT_GT(duke.maxHp, self().maxHp);
    battle().hurt(self(), Wound, {});
    play(8);
    EXPECT_GT(self().hp, self().maxHp - Wound);
}

TEST_F(BattleRules, TheLastGasSparesNobody) {
    world().rules.gasPace = 50;
    enter();
    ASSERT_TRUE(land());
    // Nobody else fights or dies meanwhile.
    for (Contender& who : battle().contenders()) who.hp = who.maxHp = 1'000'000;
    const Gas& gas = battle().gas();
    ASSERT_TRUE(playUntil([&] { return gas.step() == 4 && gas.isMoving() && gas.timeLeft() == 0; }, 60));
    self().standAt(gas.edge().center);
    const int hp = self().hp;
    play(1);
    EXPECT_LT(self().hp, hp - 50);

    Contender& last = battle().contenders().back();
    for (Contender& who : battle().contenders()) {
        if (&who != &self() && &who != &last) battle().hurt(who, who.hp, {});
    }
    self().hp = 145;
    last.hp = 105;
    play(3);
    EXPECT_EQ(self().rank, 1) << "the stronger one";
}

TEST_F(BattleRules, TheServerPlaysForBotsAndSendsThemHome) {
    world().rules.gasPace = 4;
    Bot* bots[] = {&bot({.name = "Robin"}), &bot({.name = "Wren"})};
    for (Bot* each : bots) each->search(PairBattle, 0);
    const auto roomOf = [&](const Bot* each) { return world().matches().battleOf(*world().player(each->userId())); };
    ASSERT_TRUE(waitUntil([&] { return roomOf(bots[0]) != nullptr; }, 5));
    EXPECT_EQ(roomOf(bots[0]), roomOf(bots[1]));
    EXPECT_TRUE(waitUntil([&] { return !roomOf(bots[0]) && !roomOf(bots[1]); }, 200));
}

} // namespace
