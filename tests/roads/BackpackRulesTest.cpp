#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Guns.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

using BackpackRules = RulesTest;

constexpr int SmallBox = 90001, MegaBox = 90003, GoldCard = 20002, Trial = 500007, Candy = 70002, Egg = 30601;

int countIn(const GC_BACKPACK& backpack, int id) {
    const auto item = std::ranges::find(backpack.items, id, &record::BackpackItem::id);
    return item == backpack.items.end() ? 0 : item->count;
}

TEST_F(BackpackRules, ThingsAreUsedAndSoldOnceAndKept) {
    Caller& caller = visitor("phone");
    const int boxes = countIn(ask<GC_BACKPACK>(caller, CG_GET_BACKPACK{}), SmallBox);
    ASSERT_GT(boxes, 1);
    playerOf(caller).account.info.gold = 0;

    const auto sold = ask<GC_SELL_ITEM_RESULT>(caller, CG_SELL_ITEM{SmallBox, 1});
    EXPECT_EQ(std::tuple(sold.success, sold.count, sold.curGold), std::tuple(1, boxes - 1, 40));

    EXPECT_EQ(ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{SmallBox}).success, 1);
    const auto won = only<GC_GET_REWARD>(caller);
    EXPECT_EQ(std::tuple(won.success, won.boxType, won.rewards.size()), std::tuple(1, 0, 2u));
    EXPECT_EQ(only<GC_BACKPACK_UPDATE>(caller).items.front().count, boxes - 2);

    EXPECT_EQ(ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{Egg}).success, 1);
    EXPECT_EQ(only<GC_OPEN_BIG_BOX>(caller).items.size(), 2u);

    restartServer();
    EXPECT_EQ(countIn(ask<GC_BACKPACK>(visitor("phone"), CG_GET_BACKPACK{}), SmallBox), boxes - 2);
}

TEST_F(BackpackRules, RefusesWhatCannotBeUsedOrSold) {
    Caller& caller = visitor("phone");
    ask<GC_BACKPACK>(caller, CG_GET_BACKPACK{});
    const int64_t gold = playerOf(caller).account.info.gold;
    for (const int id : {Candy, MegaBox, 99})
        EXPECT_EQ(ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{id}).success, 0) << id;
    for (const CG_SELL_ITEM& sale : {CG_SELL_ITEM{Egg, 1}, {Candy, 0}, {Candy, -5}, {Candy, 1000}, {99, 1}})
        EXPECT_EQ(ask<GC_SELL_ITEM_RESULT>(caller, sale).success, 0) << sale.id << " " << sale.count;
    EXPECT_EQ(playerOf(caller).account.info.gold, gold);
}

TEST_F(BackpackRules, CardsWorkForATime) {
    Caller& caller = visitor("phone");
    ask<GC_BACKPACK>(caller, CG_GET_BACKPACK{});
    Account& account = playerOf(caller).account;
    EXPECT_EQ(cardFactor(account, ItemType::GOLD_CARD), 1);
    ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{GoldCard});
    EXPECT_EQ(cardFactor(account, ItemType::GOLD_CARD), 2);
    EXPECT_EQ(cardFactor(account, ItemType::EXP_CARD), 1);
    const auto boosts = only<GC_USER_ADDITION>(caller);
    EXPECT_TRUE(boosts.doubleGoldTime > 0 && boosts.doubleExpTime == 0) << "the lobby counts it down";

    // A second trial lengthens the first.
    changeBackpack(playerOf(caller), Trial, 2);
    ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{Trial});
    const int first = only<GC_WEAPON_EXPERIENCE>(caller).limitTime;
    ask<GC_USE_ITEM_RESULT>(caller, CG_USE_ITEM{Trial});
    EXPECT_GT(only<GC_WEAPON_EXPERIENCE>(caller).limitTime, first * 3 / 2);
    constexpr int Minigun = 10007;
    EXPECT_EQ(Guns::inHand(account).id, Minigun);
    EXPECT_EQ(ask<GC_SETUP_WEAPON_SKIN>(caller, CG_SETUP_WEAPON_SKIN{Minigun, Minigun}).msg, "");

    Clock::shiftWall(24 * 3600);
    EXPECT_EQ(cardFactor(account, ItemType::GOLD_CARD), 1);
    // A lent gun leaves the player's hand as soon as its trial is over.
    caller.inbox.clear();
    Clock::shiftWall(24 * 3600);
    wait();
    const int next = only<GC_EQUIP_WEAPON>(caller).weaponId;
    EXPECT_NE(next, Minigun);
    EXPECT_TRUE(Guns::owns(account, next));
    EXPECT_EQ(account.gunInHand, next);
}

} // namespace
