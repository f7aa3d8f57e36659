#include "app/manager/NetworkManager.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "game/Enums.h"
#include "server/rules/Guns.h"
#include "server/rules/Hub.h"
#include "server/rules/Tasks.h"
#include "tests/roads/MatchRules.h"

using namespace server;

namespace {

class ClassicOnlooker final : public Onlooker {
public:
    // Begins in the waiting area, where the client has counted its own player.
    explicit ClassicOnlooker(Caller& caller) : Onlooker(caller, {.sceneState = 1, .playerState = 1}) {}

private:
    void hear(const AnyMessage& message) override {
        const auto correct = [&](int& count, int truth) {
            corrections += count != truth;
            count = truth;
        };
        if (message.as<GC_START_BATTLE>()) digest.sceneState = 2;
        if (const auto* added = message.as<GC_ADD_ROLE>()) digest.playerState += added->playerInfos.size();
        if (message.as<GC_PLAYER_LEAVE>() || message.as<GC_PLAYER_JUMP>() || message.as<GC_PLAYER_FALLING_DOWN>() ||
            message.as<GC_RESPAWN>())
            ++digest.playerState;
        // In a siege, a death on the players' side counts only once.
        if (const auto* kill = message.as<GC_KILL_PLAYER>()) digest.playerState += kill->maxReLives > 0 ? 1 : 2;
        if (message.as<GC_REMOVE_ITEM>()) ++digest.itemState;
        if (message.as<GC_GAS_READY>() || message.as<GC_GAS_SPREAD>()) ++digest.gasState;
        if (const auto* taken = message.as<GC_EQUIP_ITEM>())
            digest.equipState += isOwn(taken->userId) && taken->item.itemType != "gun";
        if (const auto* zone = message.as<GC_CREATE_GRENADE_ZONE>()) {
            digest.equipState += isOwn(zone->userId) ? 2 : 0;
            digest.bombZoneState += zone->keepTime == -1;
        }
        if (const auto* sync = message.as<GC_SYN_PLAYER>()) correct(digest.playerState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_ITEMS>()) correct(digest.itemState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_GAS>()) correct(digest.gasState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_EQUIP>()) correct(digest.equipState, sync->curState);
        if (const auto* sync = message.as<GC_SYN_BOMB_ZONE>()) correct(digest.bombZoneState, sync->curState);
    }
};

class ClassicRules : public MatchRules<ClassicOnlooker> {
protected:
    void enter(int mode = SoloBattle) {
        ann.send(CG_GET_USER_ADDITION{}); // as only the first generation's lobby does
        MatchRules::enter(mode);
    }
    Caller& enterWithBob(int mode = PairBattle) {
        Caller& bob = visitor("bob");
        for (Caller* caller : {&ann, &bob}) caller->send(CG_GET_USER_ADDITION{});
        teamWith(bob);
        enter(mode);
        return bob;
    }
    Battle& battle() override { return world().matches().classicOf(playerOf(ann))->battle(); }
    void take(int itemId) {
        ann.send(CG_PICK_UP_ITEM{battle().place(itemId, self().at())});
        play(0.2);
    }
};

TEST_F(ClassicRules, OneWaitsJumpsLootsAndGoesHomeWithAResult) {
    enter();
    const auto start = only<GC_SWITCH_TO_BATTLE_GROUND>(ann);
    EXPECT_TRUE(start.mapId == 1001 || start.mapId == 1002);
    EXPECT_GT(start.playerInfo.maxHp, 0) << "or she would only watch";
    ASSERT_TRUE(land());
    take(ItemIds::Bandage);
    take(10002);
    EXPECT_EQ(self().gun, 10002);
    constexpr int Helmet = 5010;
    const int maxHp = self().maxHp;
    take(Helmet);
    EXPECT_EQ(ann.heard<GC_CHANGE_HP>().back().offsetMaxHp, self().maxHp - maxHp);
    EXPECT_GT(self().maxHp, maxHp);
    take(PropIds::Trap);
    ann.send(CG_THROW_GRENADE{"grenade_3", self().at().x + 200, self().at().y});

    // This message marks a stop, and holds no position.
    const Vec2 at = self().at();
    ann.send(CG_MOVE_POSITION{});
    play(0.2);
    EXPECT_EQ(self().at(), at);

    const int64_t gold = playerOf(ann).account.info.gold;
    const int cups = playerOf(ann).account.info.cups;
    ASSERT_TRUE(playUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 500));
    const auto result = only<GC_GAME_OVER>(ann);
    EXPECT_EQ(playerOf(ann).account.info.gold, gold + result.players.at(0).gold);
    EXPECT_EQ(playerOf(ann).account.info.cups, cups + result.players[0].addCups);
    EXPECT_EQ(onlooker->corrections, 0) << "the server counts as a client does";
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    EXPECT_EQ(world().matches().matchOf(playerOf(ann)), nullptr);
}

TEST_F(ClassicRules, ADevelopersWishesAreGranted) {
    enter();
    ASSERT_TRUE(land());
    const int64_t gold = playerOf(ann).account.info.gold;
    ann.send(CG_GAME_TEST_VALUE{.death = -1, .addExp = -1, .addGold = 800, .gradeScore = -1});
    EXPECT_TRUE(playUntil([&] { return playerOf(ann).account.info.gold == gold + 800; }, 1));
    EXPECT_TRUE(self().isAlive());
    ann.send(CG_GAME_TEST_VALUE{.death = 1, .addExp = -1, .addGold = -1, .gradeScore = -1});
    EXPECT_TRUE(playUntil([&] { return !self().isAlive(); }, 1));
}

TEST_F(ClassicRules, AComputerPartnerComesHomeWithTheLastPerson) {
    Bot& robin = bot({.name = "Robin"});
    ann.send(CG_GET_USER_ADDITION{});
    ask<GC_ACCEPT_FRIEND_INFO>(ann, CG_INVITE_PLAYER_MATCH{robin.userId()});
    for (const bool isWon : {false, true}) {
        SCOPED_TRACE(isWon);
        ann.inbox.clear();
        onlooker.emplace(ann);
        enter(PairBattle);
        robin.caller().send(CG_SCENE_MOVE{0, Hub::Entrance.x, Hub::Entrance.y}); // a step that was on its way
        ASSERT_TRUE(land());
        const Player& partner = *world().player(robin.userId());
        EXPECT_EQ(world().matches().classicOf(partner), world().matches().classicOf(playerOf(ann)));
        EXPECT_EQ(ask<GC_GET_BATTLE_PLAYER>(ann, CG_GET_BATTLE_PLAYER{ann.userId()}).battlePlayer.liveNum,
                  battle().contenders().size());
        for (Contender& who : battle().contenders()) {
            who.place = Contender::Place::Ground;
            if (isWon && who.team != self().team && who.isAlive()) battle().hurt(who, who.hp, {});
        }
        ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
        EXPECT_TRUE(world().matches().isHome(partner));
        EXPECT_TRUE(world().hub().placeOf(partner));
    }
}

TEST_F(ClassicRules, WhoComesBackFindsTheMatchAsItIs) {
    enter();
    ASSERT_TRUE(land());
    take(10002);
    battle().placeTarget(self().at() + Vec2{60, 0}, 1000);
    Contender& enemy = battle().contenders().back();
    enemy.buffs.push_back({.id = BuffIds::Disguise, .value = 1});
    ann.inbox.clear();
    ann.send(CG_MATCHING_STATE{});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 4));
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).sceneState, 2);
    ann.inbox.clear();
    wait();
    EXPECT_TRUE(ann.heard<GC_MOVE_POSITION>().empty()) << "her client loads";
    ann.send(CG_REAL_ADD_TO_BATTLE{ann.userId()});
    wait();
    const auto players = only<GC_SYN_PLAYER>(ann);
    EXPECT_NE(players.curState, 1) << "a client takes only another count";
    const auto own = std::ranges::find(players.playerInfos, ann.userId(), &record::PlayerCombatInfo::userId);
    ASSERT_NE(own, players.playerInfos.end());
    EXPECT_EQ(own->gunId, 10002);
    const auto buffs = ann.heard<GC_CREATE_BUFF>();
    EXPECT_EQ(std::ranges::count(buffs, enemy.id(), &GC_CREATE_BUFF::userId), 1) << "who is in disguise";
}

TEST_F(ClassicRules, ComputerPlayersAnswerWhatIsSaid) {
    enter();
    const auto answered = [&] {
        const auto lines = ann.heard<GC_CHAT_MESSAGE>();
        return std::ranges::any_of(lines, [&](const auto& line) { return line.senderId != ann.userId(); });
    };
    for (int i = 0; i < 5 && !answered(); ++i) {
        ann.send(CG_CHAT_MESSAGE{1, 0, "Hello!"});
        waitUntil(answered, 4);
    }
    EXPECT_TRUE(answered());
    ann.inbox.clear();
    EXPECT_EQ(ask<GC_SCEREE_ERROR>(ann, CG_CHAT_MESSAGE{1, 0, "idiot"}).errMsg, "BlockedWord");
    EXPECT_TRUE(ann.heard<GC_CHAT_MESSAGE>().empty());
}

TEST_F(ClassicRules, ARemoteMineTellsWhomItWouldHitAndGoesOffAtOnce) {
    enter();
    ASSERT_TRUE(land());
    battle().placeTarget(self().at() + Vec2{60, 0}, 1000);
    Contender& enemy = battle().contenders().back();
    take(PropIds::RemoteMine);
    const CG_THROW_GRENADE use{"grenade_11", self().at().x, self().at().y};
    ann.send(use);
    play(1.2);
    EXPECT_EQ(only<GC_GRENADE_ZONE_TRIGGER>(ann).userId, enemy.id());
    EXPECT_EQ(only<GC_GRENADE_ZONE_TRIGGER>(ann).inRange, 1);
    EXPECT_EQ(enemy.hp, 1000);
    ann.inbox.clear();
    onlooker.emplace(ann);
    ann.send(use);
    play(0.2);
    EXPECT_LT(enemy.hp, 1000);
    EXPECT_EQ(only<GC_GRENADE_ZONE_TRIGGER>(ann).inRange, 0);
}

TEST_F(ClassicRules, TheTraitsOfAGunWorkOnWhomItHitsAndOnItsOwner) {
    constexpr int Shotgun = 10005, FrostRay = 10012, BatStaff = 10017, CandyCannon = 10018;
    enter();
    ASSERT_TRUE(land());
    battle().placeTarget(self().at() + Vec2{100, 0}, 5000);
    Contender& enemy = battle().contenders().back();
    const float speed = enemy.speed();
    const auto hitWith = [&](int gun) {
        take(gun);
        ann.inbox.clear();
        onlooker.emplace(ann);
        ann.send(CG_PLAYER_HIT{.attackUserId = ann.userId(), .hitUserId = enemy.id(), .id = gun, .bulletNumber = 1});
        play(0.1);
    };
    hitWith(FrostRay);
    EXPECT_FLOAT_EQ(enemy.speed(), speed * 0.85f);
    const auto buffs = ann.heard<GC_CREATE_BUFF>();
    EXPECT_GT(std::ranges::count(buffs, enemy.id(), &GC_CREATE_BUFF::userId), 0);

    const Vec2 at = enemy.at();
    hitWith(Shotgun);
    EXPECT_GT(enemy.at().distanceTo(self().at()), at.distanceTo(self().at()));
    const auto moves = ann.heard<GC_MOVE_POSITION>();
    EXPECT_EQ(std::ranges::count(moves, enemy.id(), &GC_MOVE_POSITION::userId), 1);

    battle().hurt(self(), 100, {});
    const int hp = self().hp;
    hitWith(BatStaff);
    EXPECT_GT(self().hp, hp);

    hitWith(CandyCannon);
    const int wounded = enemy.hp;
    play(2);
    EXPECT_LT(enemy.hp, wounded) << "poison works on";
    play(3);
    EXPECT_FALSE(enemy.buff(BuffIds::Poisoned));
}

TEST_F(ClassicRules, TheOwnGunComesAtItsLevelAndAnotherAtTheFirst) {
    constexpr int Plunger = 10009, Level = 7;
    ask<GC_EQUIP_WEAPON>(ann, CG_EQUIP_WEAPON{Plunger});
    const auto ownGun = [&] {
        play(0.2);
        std::pair gun(0, 0);
        for (const GC_SYN_EQUIP& sync : ann.heard<GC_SYN_EQUIP>()) {
            const auto* own = findIn(sync.playerEquips, ann.userId(), &record::PlayerEquipmentInfo::userId);
            if (own) gun = {own->items.at(0).id, own->items.at(0).level};
        }
        return gun;
    };
    enter();
    EXPECT_EQ(ownGun(), std::pair(Plunger, Level)) << "in the waiting area";
    ASSERT_TRUE(land());
    EXPECT_EQ(ownGun(), std::pair(Plunger, Level));
    EXPECT_GT(self().arms(Plunger).damage, battle().rules().gun(Plunger).damage);
    take(10002);
    EXPECT_EQ(self().arms(Plunger).level, 1);
}

// Nova may blink back at once, and a player who defeats somebody has both buttons ready at once.
TEST_F(ClassicRules, TheBlinkButtonIsReadyWhenTheServerIs) {
    constexpr int Nova = 9, LongPause = 10;
    for (record::UserOwnHero& hero : playerOf(ann).account.info.ownedHeros) hero.state = hero.heroId == Nova;
    enter();
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).playerInfo.flashCD, LongPause);
    ASSERT_TRUE(land());
    const Vec2 start = self().at(), there = battle().field().spotNear(start + Vec2{200, 0});
    const auto blink = [&] {
        ann.send(CG_FLASH{there.x, there.y});
        play(0.2);
    };
    const auto rings = [&] {
        const auto buffs = ann.heard<GC_CREATE_BUFF>();
        return std::ranges::count(buffs, BuffType::flash, &GC_CREATE_BUFF::buffType);
    };
    blink();
    EXPECT_EQ(self().at(), there);
    EXPECT_EQ(std::pair(rings(), ann.heard<GC_FLASH_COOL_DOWN>().size()), std::pair(1L, 0UL));
    blink();
    EXPECT_EQ(self().at(), start);
    EXPECT_EQ(std::pair(rings(), ann.heard<GC_FLASH_COOL_DOWN>().size()), std::pair(1L, 1UL));
    blink();
    EXPECT_EQ(self().at(), start) << "it cools down";

    battle().placeTarget(start + Vec2{60, 0}, 1);
    battle().hurt(battle().contenders().back(), 1, {.causeId = ann.userId(), .weapon = Pan});
    blink();
    EXPECT_EQ(self().at(), there);
}

// The values that the bar of worn gear shows.
TEST_F(ClassicRules, EliteGearGrowsWithEachLevel) {
    const std::pair<int, double> figures[] = {{5034, 20}, {5042, 100}, {5051, 60}, {5060, 1200}, {5069, 75}};
    for (const auto& [id, value] : figures) EXPECT_EQ(Battlefield::of(Battlefield::Arena).rules.thing(id).value, value);
}

TEST_F(ClassicRules, WhoFallsBeforeThePartnerWinsGetsTheWholeOfBoth) {
    enter(PairBattle);
    ASSERT_TRUE(land());
    const int64_t gold = playerOf(ann).account.info.gold;
    battle().hurt(self(), self().hp, {});
    ASSERT_TRUE(playUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 1));
    EXPECT_EQ(only<GC_GAME_OVER>(ann).overType, 0) << "the partner fights on";
    forgetNews();
    play(0.2); // until the new onlooker counts right
    for (Contender& who : battle().contenders()) {
        if (who.team != self().team && who.isAlive()) {
            who.place = Contender::Place::Ground;
            battle().hurt(who, who.hp, {});
        }
    }
    ASSERT_TRUE(playUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 1));
    const auto result = only<GC_GAME_OVER>(ann);
    EXPECT_EQ(result.rank, 1);
    EXPECT_EQ(playerOf(ann).account.info.gold, gold + result.players.at(0).gold);

    // A player who comes back gets the same result.
    ann.inbox.clear();
    ann.send(CG_REAL_ADD_TO_BATTLE{ann.userId()});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 1));
    const record::PlayerFinishInfo &own = result.players[0], again = only<GC_GAME_OVER>(ann).players.at(0);
    for (const record::PlayerFinishInfo& paid : {own, again}) {
        EXPECT_EQ(std::tuple(paid.addCups, paid.gradeAddPatchNum, paid.addAllBoxPatchNum), std::tuple(30, 10, 40))
            << "the gun has risen two ranks";
    }
    EXPECT_EQ(again.gold, own.gold);

    // So does a player whose link broke as the partner won.
    const CG_BATTLE_STATE lost{.sceneState = 2, .playerState = NetworkManager::Outdated};
    EXPECT_EQ(ask<GC_GAME_OVER>(ann, lost).rank, 1);
}

TEST_F(ClassicRules, WhoLeavesAFightingPartnerGetsWhatTheResultSaid) {
    enter(PairBattle);
    ASSERT_TRUE(land());
    const auto fellLast = [this](size_t teams) {
        for (Contender& who : battle().contenders()) {
            if (battle().teamsLeft() <= static_cast<int>(teams)) return;
            if (who.team == self().team || !who.isAlive()) continue;
            who.place = Contender::Place::Ground;
            battle().hurt(who, who.hp, {});
        }
    };
    fellLast(3);
    Account& account = playerOf(ann).account;
    account.boxes.doubles = 1000;
    const int cups = account.info.cups, fragments = account.boxes.gold.fragments;
    battle().hurt(self(), self().hp, {});
    ASSERT_TRUE(playUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 1));
    const auto result = only<GC_GAME_OVER>(ann);
    const record::PlayerFinishInfo own = result.players.at(0);
    EXPECT_EQ(std::tuple(result.rank, result.overType, own.addCups), std::tuple(3, 0, 15));
    EXPECT_EQ(std::tuple(own.addCupBoxPatchNum, own.addAllBoxPatchNum), std::tuple(15, 30 + own.gradeAddPatchNum))
        << "they count double";
    EXPECT_EQ(account.info.cups, cups) << "the partner may still win";

    fellLast(2);
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    EXPECT_EQ(account.info.cups, cups + own.addCups);
    EXPECT_EQ(account.boxes.gold.fragments, fragments + own.addAllBoxPatchNum);
    EXPECT_EQ(account.boxes.doubles, own.doubleBoxPatchNumLeft);
    EXPECT_EQ(std::tuple(Guns::inHand(account).cupsWon, own.weaponGrade.secondGrade), std::tuple(15, 1));
}

TEST_F(ClassicRules, APartnerWhoIsHomeSeesTheTrophiesOfTheOther) {
    Caller& bob = enterWithBob();
    ASSERT_TRUE(land());
    ask<GC_LEAVE_ROOM>(bob, CG_LEAVE_ROOM{});
    bob.inbox.clear();
    battle().hurt(self(), self().hp, {});
    wait();
    const auto card = only<GC_PARTNER_CHANGE>(bob).partnerInfo;
    EXPECT_GT(card.weapCups, 0);
    EXPECT_EQ(card.weapCups, Guns::inHand(playerOf(ann).account).cupsWon);
}

TEST_F(ClassicRules, APartnerWhoseClientHasDiedIsSoonShownAsOffline) {
    Caller& bob = enterWithBob();
    expectToMiss(bob); // his client is still loading
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(land());
    expectToMiss(bob);
}

TEST_F(ClassicRules, ThePartnerOfADeadPlayerMissesNobodyAndFallsWithTheTeamsResult) {
    Caller& bob = enterWithBob();
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(land());
    battle().hurt(*battle().contender(bob.userId()), 5000, {});
    world().cut(MessageChannel::Battle, &playerOf(bob));
    wait();
    EXPECT_TRUE(ann.heard<GC_TEAMMATE_OUTLINE>().empty()) << "he reads his result";
    battle().hurt(self(), 5000, {});
    wait();
    EXPECT_EQ(ask<GC_GAME_OVER>(ann, CG_REAL_ADD_TO_BATTLE{ann.userId()}).overType, 1) << "after a restart";
}

TEST_F(ClassicRules, APairStandsAgainstTenWaves) {
    enter(PairSiege);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).partnerInfos.size(), 2u);
    ASSERT_TRUE(land());
    ASSERT_TRUE(playUntil([&] { return battle().contenders().size() > 2; }, 20));
    EXPECT_EQ(only<GC_ROBOT_CD>(ann).group, 1);

    // She falls, and buys herself back.
    playerOf(ann).account.info.gems = 25;
    battle().hurt(self(), self().hp, {.causeId = -1});
    ann.send(CG_RESPAWN{});
    ann.send(CG_RESPAWN{});
    play(0.3);
    EXPECT_GT(self().hp, 0);
    EXPECT_EQ(playerOf(ann).account.info.gems, 15) << "asked twice, paid once";

    const int fragments = playerOf(ann).account.boxes.silver.fragments;
    const bool isOver = playUntil(
        [&] {
            for (Contender& who : battle().contenders()) {
                if (who.who.isMonster) battle().hurt(who, who.hp, {.causeId = ann.userId(), .weapon = 10003});
            }
            return !ann.heard<GC_GAME_OVER>().empty();
        },
        200);
    ASSERT_TRUE(isOver);
    const auto result = only<GC_GAME_OVER>(ann);
    EXPECT_EQ(result.rank, 1);
    EXPECT_EQ(result.players.size(), 2u);
    EXPECT_GT(result.players[0].addBoxPatchNum, 0);
    EXPECT_EQ(playerOf(ann).account.boxes.silver.fragments, fragments + result.players[0].addBoxPatchNum);
    const auto& deeds = playerOf(ann).account.tasks.deeds;
    EXPECT_EQ(deeds.at(static_cast<size_t>(Deed::Monster)), result.players[0].kills);
    EXPECT_EQ(deeds.at(static_cast<size_t>(Deed::Adventure)), 1);
    EXPECT_TRUE(playerOf(ann).account.boards.scores.empty()) << "no ranking could name the computer's helper";
    EXPECT_EQ(onlooker->corrections, 0);
}

TEST_F(ClassicRules, AHelperTakesThePlaceOfAPartnerWhoLeavesBeforeTheSiege) {
    Caller& bob = enterWithBob(PairSiege);
    ask<GC_LEAVE_ROOM>(bob, CG_LEAVE_ROOM{});
    ASSERT_TRUE(land());
    EXPECT_TRUE(battle().partnerOf(self()));
}

TEST_F(ClassicRules, WhoComesBackFallenIsToldOfTheWaitAndTheWave) {
    enter(PairSiege);
    ASSERT_TRUE(land());
    ASSERT_TRUE(playUntil([&] { return battle().contenders().size() > 2; }, 20));
    playerOf(ann).account.info.gems = 25;
    battle().hurt(self(), self().hp, {.causeId = -1});
    ann.send(CG_RESPAWN{});
    playUntil([&] { return self().isAlive(); }, 1);
    battle().hurt(self(), self().hp, {.causeId = -1});
    play(1);
    ann.inbox.clear();
    ann.send(CG_MATCHING_STATE{});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 4));
    const record::PlayerCombatInfo own = only<GC_SWITCH_TO_BATTLE_GROUND>(ann).playerInfo;
    EXPECT_EQ(std::pair(own.isAlive, own.reLiveTimes), std::pair(0, 1));
    EXPECT_NEAR(static_cast<double>(own.cdTime), 17000, 3000);
    ann.send(CG_REAL_ADD_TO_BATTLE{ann.userId()});
    wait();
    EXPECT_EQ(only<GC_CHANGE_ROBOT_NUM>(ann).groupId, 1);
}

TEST_F(ClassicRules, AloneADeathWithoutRevivalEndsTheSiege) {
    enter(SoloSiege);
    ASSERT_TRUE(land());
    ASSERT_TRUE(playUntil([&] { return battle().contenders().size() > 1; }, 20));
    battle().hurt(self(), self().hp, {.causeId = -1});
    play(1);
    EXPECT_TRUE(ann.heard<GC_GAME_OVER>().empty()) << "she may still come back";
    ann.send(CG_FINISH_NOW{});
    EXPECT_TRUE(playUntil([&] { return !ann.heard<GC_GAME_OVER>().empty(); }, 1));
    const auto& scores = playerOf(ann).account.boards.scores;
    ASSERT_EQ(scores.size(), 1u) << "it counts for the ranking";
    EXPECT_EQ(scores[0].count, 1);
}

TEST_F(ClassicRules, TheNextWaveWaitsUntilSomebodyStands) {
    enter(SoloSiege);
    ASSERT_TRUE(land());
    ASSERT_TRUE(playUntil([&] { return battle().contenders().size() > 1; }, 20));
    battle().hurt(self(), self().hp, {.causeId = -1});
    for (Contender& who : battle().contenders()) {
        if (who.who.isMonster) battle().hurt(who, who.hp, {.causeId = ann.userId(), .weapon = 10003});
    }
    play(12);
    EXPECT_EQ(ann.heard<GC_ROBOT_CD>().back().group, 2) << "it wasn't passed over";
}

TEST_F(ClassicRules, ThereIsAlwaysAMatchToWatch) {
    world().rules.gasPace = 4;
    ann.send(CG_GET_USER_ADDITION{});
    const auto list = ask<GC_GET_PLAYING_PLAYER>(ann, CG_GET_PLAYING_PLAYER{}).players;
    ASSERT_FALSE(list.empty());
    EXPECT_FALSE(ask<GC_CHECK_WATCH_BATTLE>(ann, CG_CHECK_WATCH_BATTLE{list[0].userId, 999}).errMsg.empty());
    EXPECT_EQ(ask<GC_CHECK_WATCH_BATTLE>(ann, CG_CHECK_WATCH_BATTLE{list[0].userId, list[0].roomId}).errMsg, "");
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 3));
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).playerInfo.maxHp, 0);
    ann.send(CG_REAL_ADD_TO_BATTLE{ann.userId()});
    ann.send(CG_PLANE_POSITION{});
    wait();
    EXPECT_EQ(only<GC_PLANE_POSITION>(ann).planeSpeed, 900);
    ASSERT_TRUE(waitUntil([&] { return ann.heard<GC_PLAYER_FALLING_DOWN>().size() > 3; }, 60));
    EXPECT_EQ(ask<GC_VIEW_PLAYER>(ann, CG_VIEW_PLAYER{list[1].userId}).userId, list[1].userId);
    EXPECT_TRUE(waitUntil([&] { return !ann.heard<GC_VISIT_OVER>().empty(); }, 400));
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    EXPECT_EQ(world().matches().matchOf(playerOf(ann)), nullptr);
}

TEST_F(ClassicRules, WhoWatchesFindsEachRivalOfSeveralMatches) {
    Caller& bob = visitor("bob");
    enter();
    ASSERT_TRUE(land());
    bob.send(CG_GET_USER_ADDITION{});
    bob.send(CG_MATCH_MAKING{SoloBattle});
    ASSERT_TRUE(playUntil([&] { return world().matches().classicOf(playerOf(bob)); }, 9));
    bob.send(CG_REAL_ADD_TO_BATTLE{bob.userId()});
    ASSERT_TRUE(playUntil([&] { return world().matches().classicShows().size() == 2; }, 30));

    Caller& cleo = visitor("cleo");
    for (const auto& star : ask<GC_GET_PLAYING_PLAYER>(cleo, CG_GET_PLAYING_PLAYER{}).players) {
        EXPECT_EQ(ask<GC_GET_BATTLE_PLAYER>(cleo, CG_GET_BATTLE_PLAYER{star.userId}).battlePlayer.roomId, star.roomId);
    }
}

TEST_F(ClassicRules, WhoWatchesMayLeaveForAMatchOfHerOwn) {
    ann.send(CG_GET_USER_ADDITION{});
    const auto star = ask<GC_GET_PLAYING_PLAYER>(ann, CG_GET_PLAYING_PLAYER{}).players.at(0);
    ask<GC_CHECK_WATCH_BATTLE>(ann, CG_CHECK_WATCH_BATTLE{star.userId, star.roomId});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 3));
    EXPECT_EQ(ask<GC_GET_BATTLE_PLAYER>(ann, CG_GET_BATTLE_PLAYER{ann.userId()}).battlePlayer.battleIp, "0");
    EXPECT_EQ(ask<GC_GET_BATTLE_PLAYER>(ann, CG_GET_BATTLE_PLAYER{987654}).battlePlayer.userId, 0);
    ann.inbox.clear();
    enter();
    ASSERT_TRUE(land());
    const auto found = ask<GC_GET_BATTLE_PLAYER>(ann, CG_GET_BATTLE_PLAYER{ann.userId()}).battlePlayer;
    EXPECT_EQ(found.roomId, world().matches().classicOf(playerOf(ann))->id());
}

TEST_F(ClassicRules, ASearchThatCrossedTheStartLeavesNoMatch) {
    enter();
    const int first = world().matches().classicOf(playerOf(ann))->id();
    const auto isElsewhere = [&] {
        const auto* room = world().matches().classicOf(playerOf(ann));
        return room && room->id() != first;
    };
    ann.send(CG_MATCH_MAKING{SoloBattle});
    EXPECT_FALSE(waitUntil(isElsewhere, 5));
    // By now her client would have shown the match, if it knew of it.
    ann.send(CG_MATCH_MAKING{SoloBattle});
    EXPECT_TRUE(waitUntil(isElsewhere, 5));
}

TEST_F(ClassicRules, OneSearchLeadsEachLobbyIntoItsOwnMatch) {
    enter();
    EXPECT_NE(world().matches().classicOf(playerOf(ann)), nullptr);
    // She has started the game anew, and stands in the hub.
    ann.send(CG_SCENE_MOVE{1, 928, 655});
    ann.inbox.clear();
    ann.send(CG_MATCHING_STATE{});
    wait();
    only<GC_HAS_NO_MATCHING>(ann);
    EXPECT_NE(world().matches().classicOf(playerOf(ann)), nullptr) << "its own lobby would lead her back";
    ann.send(CG_MATCH_MAKING{SoloBattle});
    EXPECT_TRUE(waitUntil([&] { return world().matches().battleOf(playerOf(ann)) != nullptr; }, 6));

    // And back again: the older lobby can't show that battle.
    ann.send(CG_GET_USER_ADDITION{});
    ask<GC_HAS_NO_MATCHING>(ann, CG_MATCHING_STATE{});
    ann.send(CG_MATCH_MAKING{SoloBattle});
    EXPECT_TRUE(waitUntil([&] { return world().matches().classicOf(playerOf(ann)) != nullptr; }, 6));
}

TEST_F(ClassicRules, WhoWalksAboutInTheVillageHasLeftTheOlderMatch) {
    enter();
    ann.send(CG_SCENE_MOVE{1, 928, 655});
    ann.send(CG_SCENE_MOVE{0, 950, 655});
    wait();
    EXPECT_TRUE(world().matches().isHome(playerOf(ann))) << "or nobody could join her";
}

} // namespace
