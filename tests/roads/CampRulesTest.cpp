#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/utility/TextTools.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "server/rules/Camp.h"
#include "server/rules/Tables.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

using CampRules = RulesTest;
constexpr int Dance = 17;

TEST_F(CampRules, OnlyOwnedThingsAreWornAndTheyOutliveTheServer) {
    Caller& first = visitor("phone");
    EXPECT_EQ(ask<GC_SET_USER_HERO>(first, CG_SET_USER_HERO{7}).errMsg, "");
    EXPECT_EQ(ask<GC_SET_USER_HERO>(first, CG_SET_USER_HERO{2}).errMsg, "NotOwned");
    EXPECT_EQ(ask<GC_WEAR_NEW_EQUIPMENTS>(first, CG_WEAR_NEW_EQUIPMENTS{6008, 16}).newequipment, 6008);
    EXPECT_EQ(ask<GC_WEAR_NEW_EQUIPMENTS>(first, CG_WEAR_NEW_EQUIPMENTS{6018, 16}).newequipment, 6008) << "refused";
    EXPECT_EQ(ask<GC_WEAR_NEW_EQUIPMENTS>(first, CG_WEAR_NEW_EQUIPMENTS{8016, 15}).newequipment, 8016);
    EXPECT_EQ(ask<GC_WEAR_NEW_EQUIPMENTS>(first, CG_WEAR_NEW_EQUIPMENTS{8070, 15}).newequipment, 8016) << "refused";

    restartServer();
    Caller& again = visitor("phone");
    const auto package = ask<GC_GET_USER_PACKAGE>(again, CG_GET_USER_PACKAGE{});
    EXPECT_EQ(package.usingParachute, 6008);
    EXPECT_EQ(package.usingFlag, 8016);
    EXPECT_GE(package.ownParachutes.size(), 2u);
    EXPECT_EQ(heroOf(playerOf(again).account).heroId, 7);
}

TEST_F(CampRules, EveryHeroCanBeHadWhereTheCampSays) {
    enum Way { Wheel = 1, Shop = 2, Events = 4, Starter = 5, Range = 6 };
    Caller& caller = visitor("phone");
    std::map<int, std::set<int>> heroes{{Starter, {1, 7}}};
    const Json prizes = readTable("prod/battleTurnable");
    for (const Json& prize : prizes.items())
        if (prize["itemType"].asInt() == ItemType::HERO) heroes[Wheel].insert(prize["itemId"].asInt());
    const auto range = ask<GC_GET_RODEO_INFO_MESSAGE>(caller, CG_GET_RODEO_INFO_MESSAGE{});
    for (const auto& shop : range.rodeoShops)
        for (const auto& item : shop.shopItems) heroes[Range].insert(item.itemId - RoleIds);
    const auto signIns = ask<GC_ROOKIE_EVENT>(caller, CG_ASK_ROOKIE_EVENT{1});
    for (const auto& day : signIns.rewards) heroes[Events].insert(day.items.at(0).id - RoleIds);
    constexpr int CandyCarnival = 200;
    const auto trades = ask<GC_PROMOTION_DETAIL>(caller, CG_PROMOTION_DETAIL{CandyCarnival});
    for (const auto& trade : trades.promotions) {
        const auto given = Json::parse(trade.rewardInfo);
        for (const Json& prize : given->items()) heroes[Events].insert(prize["itemId"].asInt() - RoleIds);
    }
    constexpr int Days = 60;
    for (int day = 0; day < Days; ++day, Clock::advance(86400)) {
        for (const auto& page : ask<GC_SHOPPING_ITEMS>(caller, CG_GET_SHOPPING_ITEMS{}).sales)
            for (const auto& offer : page.subpages.at(0).shopItems) heroes[Shop].insert(offer.itemId - RoleIds);
    }

    const Json camp = readTable("prod/pvpHero");
    for (const Json& hero : camp.items()) {
        const int id = hero["goodsId"].asInt();
        if (id == 1) continue;
        const std::vector<int> ways = idsIn(hero["goodsGet"].asString());
        EXPECT_FALSE(ways.empty()) << id;
        for (const int way : ways) EXPECT_TRUE(heroes[way].contains(id)) << id << " by way " << way;
    }
}

TEST_F(CampRules, WhatWasChosenIsThereInTheNextBattle) {
    Caller& caller = visitor("phone");
    for (const AnyMessage& choice : {AnyMessage(CG_SET_USER_HERO{7}), AnyMessage(CG_WEAR_NEW_EQUIPMENTS{6002, 16}),
                                     AnyMessage(CG_WEAR_NEW_EQUIPMENTS{8008, 15})})
        caller.send(choice);
    caller.send(CG_MATCH_MAKING{SoloBattle});
    const auto room = [&] { return world().matches().battleOf(playerOf(caller)); };
    ASSERT_TRUE(waitUntil([&] { return room() != nullptr; }, 6));
    const Entrant& self = room()->battle().contender(caller.userId())->who;
    EXPECT_EQ(self.heroId, 7);
    EXPECT_EQ(self.parachute, 6002);
    EXPECT_EQ(self.flag, 8008);
}

TEST_F(CampRules, RoleItemsArePaidOnceAndOnlyWhenTheyCanBeHad) {
    Caller& caller = visitor("phone");
    playerOf(caller).account.info.gems = 200;
    const std::tuple<int, int, int, const char*, int> cases[] = {
        {8002, ItemType::FLAG, 3, "", 176},
        {8002, ItemType::FLAG, 10'000, "InvalidRequest", 176},
        {6003, ItemType::SKYDIVING, 1, "", 96},
        {6003, ItemType::SKYDIVING, 1, "InvalidRequest", 96},
        {2, ItemType::HERO, 1, "NotEnoughGems", 96},
        {99, ItemType::HERO, 1, "InvalidRequest", 96},
        {9020, Dance, 1, "", 66},
        {8002, ItemType::FLAG, -5, "InvalidRequest", 66},
    };
    for (const auto& [id, type, number, refusal, gems] : cases) {
        const auto reply = ask<GC_BUY_ROLE_ITEM>(caller, CG_BUY_ROLE_ITEM{id, type, number});
        EXPECT_EQ(reply.errMsg, refusal) << id;
        EXPECT_EQ(reply.errCode == 0, reply.errMsg.empty());
        EXPECT_EQ(reply.curGems, gems) << id;
    }
    EXPECT_EQ(ask<GC_WEAR_NEW_EQUIPMENTS>(caller, CG_WEAR_NEW_EQUIPMENTS{6003, 16}).newequipment, 6003);
}

TEST_F(CampRules, AHeroKeepsItsOwnDances) {
    Caller& caller = visitor("phone");
    const auto used = [&](int role) {
        std::vector<int> dances;
        const auto reply = ask<GC_ROLE_LIST>(caller, CG_GET_ROLE_LIST{});
        for (const auto& dance : reply.roleList.at(role - 1).ownAnimations) {
            if (dance.isUsing) dances.push_back(dance.animation);
        }
        return dances;
    };
    EXPECT_EQ(used(1).size(), 6u);
    const std::pair<CG_SAVE_ROLE_ANIMATION, int> cases[] = {{{100001, {9003, 9004}}, 1},
                                                            {{100001, {9020}}, 0},
                                                            {{100001, {9002, 9002}}, 0},
                                                            {{100001, {}}, 0},
                                                            {{100099, {9002}}, 0}};
    for (const auto& [request, result] : cases)
        EXPECT_EQ(ask<GC_SAVE_ROLE_ANIMATION_RESULT>(caller, request).result, result);
    EXPECT_EQ(used(1), (std::vector{9003, 9004}));
    EXPECT_EQ(used(2).size(), 6u);
}

TEST_F(CampRules, APrizeIsShownOnceAtAStepInTheHub) {
    Caller& caller = visitor("phone");
    const size_t before = playerOf(caller).account.camp.parachutes.size();
    playerOf(caller).account.info.fungible = 5;
    Camp::winPrize(playerOf(caller), 4);
    Camp::winPrize(playerOf(caller), 1);
    EXPECT_EQ(playerOf(caller).account.camp.parachutes.size(), before + 1);
    ask<GC_ADD_PLAYER_SCENE>(caller, CG_SCENE_MOVE{.isFirst = 1, .x = 928, .y = 655});
    EXPECT_TRUE(caller.heard<GC_GET_REWARD>().empty()) << "the client is still loading";
    const CG_SCENE_MOVE step{.x = 928, .y = 650};
    const auto reward = ask<GC_GET_REWARD>(caller, step);
    ASSERT_EQ(reward.rewards.size(), 1u);
    EXPECT_EQ(reward.rewards[0].itemType, ItemType::SKYDIVING);
    EXPECT_EQ(reward.currentFungible, 5) << "every balance is told";
    caller.inbox.clear();
    caller.send(step);
    wait();
    EXPECT_TRUE(caller.heard<GC_GET_REWARD>().empty());
}

} // namespace
