#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "server/rules/Hub.h"
#include "server/rules/Regulars.h"
#include "server/rules/Teams.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class HubRules : public RulesTest {
protected:
    Caller& walker(const std::string& device, Vec2 at = Hub::Entrance) {
        Caller& caller = visitor(device);
        caller.send(CG_SCENE_MOVE{1, at.x, at.y});
        wait();
        return caller;
    }
    void team(Caller& host, Caller& guest) {
        host.send(CG_INVITE_PLAYER_MATCH{guest.userId()});
        EXPECT_EQ(ask<GC_ACCEPT_FRIEND_INFO>(guest, CG_ACCEPT_INVITED_MATCH{host.userId()}).leaderId, host.userId());
    }
};

TEST_F(HubRules, PlayersSeeEachOtherComeWalkAndGo) {
    Caller& ann = walker("ann");
    ann.inbox.clear();
    Caller& bob = walker("bob");
    EXPECT_EQ(only<GC_ADD_PLAYER_SCENE>(bob).players.size(), 2u + world().rules.strollers);
    const record::PlayerSceneInfo newcomer = only<GC_ADD_PLAYER_SCENE>(ann).players.at(0);
    EXPECT_EQ(newcomer.userId, bob.userId());
    EXPECT_GT(Vec2(newcomer.x, newcomer.y).distanceTo(*world().hub().placeOf(playerOf(ann))), 60);

    bob.send(CG_SCENE_MOVE{0, 900, 600});
    bob.send(CG_LEAVE_SCENE{});
    wait();
    EXPECT_EQ(only<GC_SCENE_MOVE>(ann).x, 900);
    EXPECT_TRUE(bob.heard<GC_SCENE_MOVE>().empty());
    EXPECT_EQ(only<GC_PLAYER_LEAVE_SCENE>(ann).userId, bob.userId());

    // Ann may not come back. When she does, whoever came meanwhile sees her, and the others notice nothing.
    Caller& cy = walker("cy");
    world().cut(MessageChannel::Logic, &playerOf(ann));
    Caller& dan = walker("dan");
    EXPECT_EQ(only<GC_ADD_PLAYER_SCENE>(dan).players.size(), 2u + world().rules.strollers);
    ann.connect();
    ask<GC_RECONNECT>(ann, CG_RECONNECT{ann.token()});
    const Vec2 place = *world().hub().placeOf(playerOf(ann));
    ann.send(CG_SCENE_MOVE{1, place.x, place.y});
    wait();
    EXPECT_EQ(dan.heard<GC_ADD_PLAYER_SCENE>().back().players.at(0).userId, ann.userId());
    EXPECT_TRUE(cy.heard<GC_PLAYER_LEAVE_SCENE>().empty());
}

TEST_F(HubRules, StrollersKeepClearOfTheWalls) {
    Caller& ann = walker("ann");
    std::map<int64_t, Vec2> places;
    for (const auto& player : only<GC_ADD_PLAYER_SCENE>(ann).players) places[player.userId] = {player.x, player.y};
    wait(120);
    const auto moves = ann.heard<GC_SCENE_MOVE>();
    EXPECT_GT(moves.size(), 50u);
    for (const auto& move : moves) {
        const Vec2 from = std::exchange(places[move.userId], {move.x, move.y});
        for (float t = 0; t <= 1; t += 0.05f)
            ASSERT_TRUE(tables().hub.IsFree({lerp(from, {move.x, move.y}, t) - Vec2{20, 0}, {40, 30}}));
    }
}

TEST_F(HubRules, AStrollerStopsBesideWhoeverStandsInHisWay) {
    std::vector<Caller*> crowd;
    for (const Vec2 spot : {Vec2{700, 560}, {760, 700}, {1100, 700}, {1130, 560}, {928, 500}})
        crowd.push_back(&walker(fmt::format("{}", spot.x + spot.y), spot));
    wait(600);
    const auto steps = crowd.front()->heard<GC_SCENE_MOVE>();
    EXPECT_GT(steps.size(), 200u);
    for (const auto& step : steps) {
        for (const Caller* caller : crowd)
            EXPECT_GE(Vec2(step.x, step.y).distanceTo(*world().hub().placeOf(playerOf(*caller))), 65);
    }
}

TEST_F(HubRules, ThePartnerAtTheTableTakesAnotherSeat) {
    for (const Vec2 seat : Hub::seats()) {
        EXPECT_TRUE(tables().hub.IsFree({seat + Floor::Walker.origin(), Floor::Walker.size()}));
    }
    const Vec2 first = world().hub().freeSeat();
    walker("ann", first);
    EXPECT_GT(world().hub().freeSeat().distanceTo(first), 70);
}

TEST_F(HubRules, NobodyIsCalledLikeAHero) {
    std::set<std::string> heroes;
    const std::optional<Json> texts = Json::readFile(Files::packageFolder() + "res/i18n/en/role.json");
    ASSERT_TRUE(texts);
    for (const auto& [key, text] : (*texts)["text"].members()) {
        if (key.ends_with("_name")) heroes.insert(text.asString());
    }
    EXPECT_GT(heroes.size(), 10u);
    for (int64_t id = FirstRegularId; const auto regular = cardOfRegular(id); ++id)
        EXPECT_FALSE(heroes.contains(regular->nickName)) << regular->nickName;
}

TEST_F(HubRules, ACommentIsHeardUnlessItIsTooLongOrBlocked) {
    Caller& ann = walker("ann");
    Caller& bob = walker("bob");
    const std::string longest = "ä" + std::string(31, 'x');
    for (const std::string& text : {longest, longest + "x", std::string("idiot"), std::string()}) {
        bob.inbox.clear();
        ann.send(CG_SEND_BARRAGE{text});
        wait();
        EXPECT_EQ(bob.heard<GC_SEND_BARRAGE>().size(), text == longest) << text;
    }
}

TEST_F(HubRules, ACommentThatComesAgainOverAMendedLinkIsHeardOnce) {
    Caller& ann = walker("ann");
    Caller& bob = walker("bob");
    bob.inbox.clear();
    const auto say = [&](const char* text) {
        ann.send(CG_SEND_BARRAGE{text});
        wait();
        return std::ranges::count(bob.heard<GC_SEND_BARRAGE>(), ann.userId(), &GC_SEND_BARRAGE::userId);
    };
    say("hi");
    EXPECT_EQ(say("hi"), 2) << "said twice";
    ann.connect();
    wait();
    ask<GC_RECONNECT>(ann, CG_RECONNECT{ann.token()});
    say("hi");
    EXPECT_EQ(say("hi"), 2) << "said again by the client";
    EXPECT_EQ(say("hi"), 3);
}

TEST_F(HubRules, TheStrollersTalkAndTellAllKindsOfNews) {
    Caller& ann = walker("ann");
    ann.inbox.clear();
    wait(600);
    const size_t ofTenMinutes = ann.heard<GC_SEND_BARRAGE>().size();
    EXPECT_TRUE(ofTenMinutes >= 10 && ofTenMinutes <= 20) << ofTenMinutes;
    std::set<std::string> kinds;
    EXPECT_TRUE(waitUntil(
        [&] {
            for (const auto& comment : ann.heard<GC_SEND_BARRAGE>()) kinds.insert(comment.barrageType);
            ann.inbox.clear();
            return kinds.size() == 16;
        },
        3 * 3600));
}

TEST_F(HubRules, TheTreasureBoxTakesItsPriceOnceAndHandsOutItsGoods) {
    Caller& ann = visitor("ann");
    Account& account = playerOf(ann).account;
    account.info.gems = 95;
    for (const int times : {10, 1, 3}) {
        const int64_t before = account.info.gems;
        const auto reply = ask<GC_OPEN_TREASURE_BOX_MESSAGE>(ann, CG_OPEN_TREASURE_BOX_MESSAGE{times});
        EXPECT_EQ(reply.curGems, account.info.gems);
        EXPECT_EQ(reply.errMsg.empty(), times == 10);
        EXPECT_EQ(reply.rewardIds.size(), times == 10 ? 10u : 0u);
        int exchanged = 0;
        for (const std::string& id : reply.rewardIds) exchanged += std::stoi(id.substr(id.find('|') + 1));
        EXPECT_EQ(account.info.gems, before - (times == 10 ? 90 : 0) + exchanged);
        account.info.gems = std::min<int64_t>(account.info.gems, 9);
    }
}

TEST_F(HubRules, ATeamNeedsAnInvitationAndTakesOnlyTwo) {
    Caller &ann = walker("ann"), &bob = walker("bob"), &cy = walker("cy");
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_FAIL>(bob, CG_ACCEPT_INVITED_MATCH{ann.userId()}).errMsg, "NotInvited");
    ann.send(CG_INVITE_PLAYER_MATCH{cy.userId()});
    team(ann, bob);
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_FAIL>(cy, CG_ACCEPT_INVITED_MATCH{ann.userId()}).errMsg, "TeamFull");

    bob.send(CG_KICKING_PLAYER{ann.userId()});
    EXPECT_EQ(ask<GC_LEADER_CHANGE>(ann, CG_GIVE_LEADER{bob.userId()}).userId, bob.userId());
    EXPECT_EQ(ask<GC_LEAVE_TEAM_STATE>(bob, CG_KICKING_PLAYER{ann.userId()}).reason, 1);
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_INFO>(ann, CG_TEAM_STATE{}).partnerInfos.size(), 1u);
}

TEST_F(HubRules, TwoWhoInviteEachOtherNeedOneAnswer) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    bob.send(CG_INVITE_PLAYER_MATCH{ann.userId()});
    team(ann, bob);
    ann.send(CG_REFUSE_INVITED_MATCH{bob.userId()});
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_INFO>(ann, CG_ACCEPT_INVITED_MATCH{bob.userId()}).partnerInfos.size(), 2u);
    EXPECT_TRUE(ann.heard<GC_ACCEPT_FRIEND_FAIL>().empty());
    EXPECT_TRUE(bob.heard<GC_REFUSE_INVITED_MESSAGE>().empty());
    // On a mended link, the client repeats what may have been lost.
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_INFO>(ann, CG_INVITE_PLAYER_MATCH{bob.userId()}).partnerInfos.size(), 2u);
}

TEST_F(HubRules, WhoIsLeftAtTheTableGetsTheNextPartner) {
    const Vec2 table = Hub::areaOf(Hub::TeamTable).center();
    Caller &ann = walker("ann", table), &bob = walker("bob", table), &cy = walker("cy", table);
    ask<GC_MATCH_TEAM>(ann, CG_MATCH_TEAM{});
    EXPECT_EQ(ask<GC_MATCH_TEAM_SUCCESS>(bob, CG_MATCH_TEAM{}).leaderId, ann.userId());
    ask<GC_MATCH_TEAM>(cy, CG_MATCH_TEAM{});
    EXPECT_TRUE(cy.heard<GC_MATCH_TEAM_SUCCESS>().empty());

    bob.send(CG_LEAVE_TEAM_STATE{});
    wait();
    EXPECT_EQ(only<GC_MATCH_TEAM_SUCCESS>(cy).leaderId, ann.userId());

    // A player who came there with a partner also gets the next one.
    Caller &dee = walker("dee", table), &eve = walker("eve");
    team(dee, eve);
    eve.send(CG_LEAVE_TEAM_STATE{});
    EXPECT_EQ(ask<GC_MATCH_TEAM_SUCCESS>(bob, CG_MATCH_TEAM{}).leaderId, dee.userId());

    // A client that has just started begins away from the table.
    Caller &fay = walker("fay", table), &gil = walker("gil", table);
    ask<GC_MATCH_TEAM>(fay, CG_MATCH_TEAM{});
    walker("fay");
    ask<GC_MATCH_TEAM>(gil, CG_MATCH_TEAM{});
    EXPECT_TRUE(gil.heard<GC_MATCH_TEAM_SUCCESS>().empty());
}

TEST_F(HubRules, ABotThatIsLeftAtTheTableLeavesItToThePeople) {
    const Vec2 table = Hub::areaOf(Hub::TeamTable).center();
    Caller& ann = walker("ann", table);
    ask<GC_MATCH_TEAM>(ann, CG_MATCH_TEAM{});
    bot({}).goToTable(Hub::seats().front());
    ASSERT_TRUE(waitUntil([&] { return world().teams().of(playerOf(ann)) != nullptr; }, 20));
    Caller& bob = walker("bob", table);
    ask<GC_MATCH_TEAM>(bob, CG_MATCH_TEAM{});
    ann.send(CG_LEAVE_TEAM_STATE{});
    wait();
    EXPECT_EQ(ask<GC_MATCH_TEAM_SUCCESS>(ann, CG_MATCH_TEAM{}).leaderId, bob.userId());
}

TEST_F(HubRules, AnInvitedComputerPlayerComesIntoTheVillageAndStartsOnceSheLeads) {
    Caller& ann = walker("ann");
    Bot& robin = bot({.name = "Robin"});
    Player& guest = *world().player(robin.userId());
    ask<GC_ACCEPT_FRIEND_INFO>(ann, CG_INVITE_PLAYER_MATCH{robin.userId()});
    wait();
    ASSERT_TRUE(world().hub().placeOf(guest));
    EXPECT_LT(world().hub().placeOf(guest)->distanceTo(Hub::Entrance), 300);

    ann.send(CG_CHANGE_MATCH_MODLE{PairBattle});
    ann.send(CG_GIVE_LEADER{robin.userId()});
    wait(5);
    EXPECT_FALSE(world().matches().searchOf(guest)) << "her partner isn't ready";
    ann.send(CG_MATCH_READY_STATE{1});
    EXPECT_TRUE(waitUntil([&] { return world().matches().battleOf(guest) != nullptr; }, 5));
    EXPECT_FALSE(world().teams().of(guest)->ready.contains(ann.userId())) << "for the match after this one";
}

TEST_F(HubRules, TwoLobbiesJoinNoTeamAndStartNothing) {
    Caller &ann = walker("ann"), &bob = walker("bob"), &cy = walker("cy");
    cy.send(CG_INVITE_PLAYER_MATCH{ann.userId()});
    cy.send(CG_GET_USER_ADDITION{});
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_FAIL>(ann, CG_ACCEPT_INVITED_MATCH{cy.userId()}).errMsg, "PlayerAway");
    team(ann, bob);
    ann.send(CG_GET_USER_ADDITION{}); // as only the first generation's lobby does
    wait();
    // The two lobbies show different guns.
    EXPECT_EQ(only<GC_PARTNER_CHANGE>(bob).partnerInfo.userId, ann.userId());
    for (Caller* leader : {&ann, &bob})
        EXPECT_EQ(ask<GC_MATCH_OVER_TIME>(*leader, CG_MATCH_MAKING{PairDungeon}).errMsg, "PartnerNotReady");

    // Who comes into the leader's lobby, perhaps after a restart, hears what the leader has chosen there.
    ann.send(CG_CHANGE_MATCH_MODLE{PairSiege});
    wait();
    EXPECT_EQ(ask<GC_CHANGE_MATCH_MODLE>(bob, CG_GET_USER_ADDITION{}).matchMode, PairSiege);
}

TEST_F(HubRules, OneRequestTakesATeamIntoOneRun) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    team(ann, bob);
    ask<GC_YOU_ARE_MATCHING>(ann, CG_MATCH_MAKING{PairDungeon});
    ask<GC_CANCEL_MATCH_MAKING>(bob, CG_LEAVE_TEAM_STATE{});
    team(ann, bob);
    for (int i = 0; i < 2; ++i) ann.send(CG_MATCH_MAKING{PairDungeon, 0, 0, FirstDungeon});
    wait(3);
    EXPECT_NE(only<GC_BATTLE_KEY>(ann).key, only<GC_BATTLE_KEY>(bob).key);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(ann).roomId, only<GC_SWITCH_TO_BATTLE_GROUND>(bob).roomId);
    EXPECT_EQ(only<GC_SWITCH_TO_BATTLE_GROUND>(bob).partnerInfos.size(), 2u);
    EXPECT_EQ(only<GC_ADD_PVE_ROLE>(bob).playerInfos.size(), 2u);
}

TEST_F(HubRules, WhoLeavesAnOldRoomIsLedIntoTheNextOne) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    team(ann, bob);
    const auto play = [&] {
        ann.inbox.clear();
        ann.send(CG_MATCH_MAKING{PairDungeon, 0, 0, FirstDungeon});
        wait(4);
        return only<GC_SWITCH_TO_BATTLE_GROUND>(ann).roomId;
    };
    const auto comeHome = [&](Caller& caller, int roomId) {
        EXPECT_EQ(ask<GC_LEAVE_ROOM>(caller, CG_LEAVE_ROOM{roomId}).success, 1);
        caller.send(CG_SCENE_MOVE{1, Hub::Entrance.x, Hub::Entrance.y});
        wait();
    };
    const int first = play();
    for (Caller* caller : {&ann, &bob}) caller->send(CG_FINISH_NOW{});
    comeHome(ann, first);
    ann.send(CG_SCENE_MOVE{0, Hub::areaOf(Hub::BattlePortal).center().x, Hub::areaOf(Hub::BattlePortal).center().y});
    EXPECT_EQ(ask<GC_MATCH_OVER_TIME>(ann, CG_CHANGE_MATCH_MODLE{PairBattle}).errMsg, "PartnerNotReady");

    const int second = play();
    ann.inbox.clear();
    comeHome(bob, first);
    ASSERT_TRUE(world().matches().runOf(playerOf(bob)));
    EXPECT_EQ(world().matches().runOf(playerOf(bob))->id(), second);
    EXPECT_TRUE(ann.heard<GC_ADD_PLAYER_SCENE>().empty());
    comeHome(bob, second);
    EXPECT_FALSE(world().matches().runOf(playerOf(bob)));
}

TEST_F(HubRules, NobodyIsLedIntoARunThatThePartnerHasLeftAgain) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    team(ann, bob);
    world().cut(MessageChannel::Battle, &playerOf(bob));
    ann.send(CG_MATCH_MAKING{PairDungeon, 0, 0, FirstDungeon});
    ASSERT_TRUE(waitUntil([&] { return world().matches().runOf(playerOf(ann)); }, 4));
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    only<GC_HAS_NO_MATCHING>(bob);
    EXPECT_FALSE(world().matches().runOf(playerOf(bob)));
    EXPECT_EQ(playerOf(bob).account.unfinishedRun.raidsId, 0);
    EXPECT_TRUE(world().matches().isHome(playerOf(bob))) << "for the next battle in a pair";
}

TEST_F(HubRules, WhoComesHomeJustAsTheRunGoesOnAloneIsFreeForABattle) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    team(ann, bob);
    ann.send(CG_MATCH_MAKING{PairDungeon, 0, 0, FirstDungeon});
    wait(4);
    playerOf(bob).battle = 0;
    bob.send(CG_SCENE_MOVE{1, Hub::Entrance.x, Hub::Entrance.y});
    auto& run = *world().matches().runOf(playerOf(ann));
    run.hurt(*run.fighter(ann.userId()), 100000, -1);
    ASSERT_TRUE(waitUntil([&] { return !world().matches().runOf(playerOf(bob)); }, 70));
    bob.send(CG_SCENE_MOVE{0, Hub::Entrance.x + 50, Hub::Entrance.y});
    wait();
    EXPECT_TRUE(world().matches().isHome(playerOf(bob)));
}

TEST_F(HubRules, ASearchOutlivesItsLinkButNotItsClient) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    const auto searches = [&](const Caller& caller) { return world().matches().searchOf(playerOf(caller)) != nullptr; };
    const auto reconnect = [&] {
        ann.connect();
        ask<GC_RECONNECT>(ann, CG_RECONNECT{ann.token()});
    };
    ann.send(CG_MATCH_MAKING{PairDungeon, 0, 1, FirstDungeon});
    wait();
    world().cut(MessageChannel::Logic, &playerOf(ann));
    reconnect();
    EXPECT_EQ(ask<GC_YOU_ARE_MATCHING>(ann, CG_MATCHING_STATE{}).gameType, PairDungeon);
    world().cut(MessageChannel::Logic, &playerOf(ann));
    bob.send(CG_MATCH_MAKING{PairDungeon, 0, 1, FirstDungeon});
    wait(3);
    EXPECT_TRUE(searches(ann) && searches(bob)) << "she may not come back";
    reconnect();
    ASSERT_TRUE(waitUntil([&] { return world().matches().runOf(playerOf(ann)) != nullptr; }, 3));
    EXPECT_EQ(world().matches().runOf(playerOf(ann)), world().matches().runOf(playerOf(bob)));

    Caller& cy = walker("cy");
    cy.send(CG_MATCH_MAKING{PairDungeon, 0, 1, FirstDungeon});
    wait();
    EXPECT_TRUE(searches(cy));
    EXPECT_FALSE(searches(visitor("cy")));
}

TEST_F(HubRules, WhoReturnsIntoAMatchIsntMetInTheVillage) {
    Caller &ann = walker("ann"), &bob = walker("bob");
    bob.send(CG_MATCH_MAKING{SoloDungeon, 0, 0, FirstDungeon});
    wait(3);
    ann.inbox.clear();
    bob.inbox.clear();
    bob.send(CG_SCENE_MOVE{1, Hub::Entrance.x, Hub::Entrance.y});
    wait();
    EXPECT_TRUE(std::ranges::any_of(only<GC_ADD_PLAYER_SCENE>(bob).players,
                                    [&](const auto& player) { return player.userId == bob.userId(); }));
    EXPECT_TRUE(ann.heard<GC_ADD_PLAYER_SCENE>().empty());
    EXPECT_FALSE(world().hub().placeOf(playerOf(bob)));

    // A player who looks at a result doesn't get invitations either.
    bob.send(CG_FINISH_NOW{});
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_FAIL>(ann, CG_INVITE_PLAYER_MATCH{bob.userId()}).errMsg, "PlayerInMatch");
}

TEST_F(HubRules, ASearchIsCancelledTimesOutOrIsRefused) {
    Caller& ann = walker("ann", Hub::areaOf(Hub::BattlePortal).center());
    EXPECT_EQ(ask<GC_YOU_ARE_MATCHING>(ann, CG_CHANGE_MATCH_MODLE{PairBattle}).gameType, PairBattle);
    ask<GC_CANCEL_MATCH_MAKING>(ann, CG_CANCEL_MATCH_MAKING{});
    EXPECT_EQ(ask<GC_MATCH_OVER_TIME>(ann, CG_MATCH_MAKING{SoloDungeon, 0, 0, 42}).errMsg, "InvalidRequest");
    ask<GC_YOU_ARE_MATCHING>(ann, CG_MATCH_MAKING{SoloDungeon});
    EXPECT_EQ(ask<GC_CANCEL_MATCH_MAKING>(ann, CG_CANCEL_MATCH_MAKING{}).success, 1);
    ann.send(CG_MATCH_MAKING{PairDungeon});
    wait(61);
    only<GC_MATCH_TIME_OUT>(ann);
    EXPECT_TRUE(ann.heard<GC_BATTLE_KEY>().empty());
}

} // namespace
