#include "app/layer/shop/ShopDefinition.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/shooting/ShootingBrawler.h"
#include "game/shooting/ShootingBullet.h"
#include "game/shooting/ShootingGun.h"
#include "server/rules/Dates.h"
#include "server/rules/Goods.h"
#include "server/rules/Range.h"
#include "server/rules/Rewards.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class RangeRules : public RulesTest {
protected:
    Account& account() { return playerOf(ann).account; }
    GC_RODEO_START_MESSAGE start() { return ask<GC_RODEO_START_MESSAGE>(ann, CG_RODEO_START_MESSAGE{}); }
    GC_GET_RODEO_REWARD_MESSAGE settle(int levels) {
        return ask<GC_GET_RODEO_REWARD_MESSAGE>(ann, CG_GET_RODEO_REWARD_MESSAGE{levels});
    }
    GC_BUY_RODEO_TIMES_MESSAGE buyTries(int number) {
        return ask<GC_BUY_RODEO_TIMES_MESSAGE>(ann, CG_BUY_RODEO_TIMES_MESSAGE{number});
    }
    int triesLeft() {
        const auto range = ask<GC_GET_RODEO_INFO_MESSAGE>(ann, CG_GET_RODEO_INFO_MESSAGE{});
        return range.free + range.leftTimes;
    }
    GC_BUY_RODEO_LIFE_MESSAGE buyLife() { return ask<GC_BUY_RODEO_LIFE_MESSAGE>(ann, CG_BUY_RODEO_LIFE_MESSAGE{1}); }
    GC_BUY_RODEO_SHOPITEM_MESSAGE buy(int id) {
        return ask<GC_BUY_RODEO_SHOPITEM_MESSAGE>(ann, CG_BUY_RODEO_SHOPITEM_MESSAGE{.id = id});
    }

    Caller& ann = visitor("ann");
};

// The share of an attempt's moments at which a shot hits.
float chanceOf(const record::RodeoInfo& info) {
    constexpr int Steps = 10 * 60;
    const auto level = ShootingLevelData::Create(info);
    if (!level) return 0;
    const auto target = ShootingBrawler::Create();
    const auto bullet = ShootingBullet::Create();
    const auto gun = ShootingGun::Create();
    target->Reset(*level);
    bullet->Reset(*level);
    gun->Reset(*level);
    int hits = 0;
    for (int step = 0; step < Steps; ++step) {
        const auto bullets = bullet->GetBoxArray(gun->GunX());
        const auto targets = target->GetBoxArray(bullets.size());
        bool hit = false;
        for (size_t i = 0; i < bullets.size(); ++i) hit |= bullets[i].intersects(targets[i]);
        hits += hit;
        gun->OnUpdate();
        target->OnUpdate();
    }
    return static_cast<float>(hits) / Steps;
}

TEST_F(RangeRules, EveryLevelCanBeWonAndTheLastIsHarderThanTheFirst) {
    for (uint32_t seed = 1; seed <= 12; ++seed) {
        Chance chance(seed);
        const auto levels = dealRangeLevels(chance);
        ASSERT_EQ(levels.size(), 6u);
        for (const record::RodeoInfo& level : levels) EXPECT_GT(chanceOf(level), 0.03f) << level.moveRoute;
        EXPECT_GT(chanceOf(levels.front()), 1.5f * chanceOf(levels.back()));
    }
}

TEST_F(RangeRules, ADuelCostsOneTryAndPaysOnceForTheLevelsCleared) {
    const GC_RODEO_START_MESSAGE duel = start();
    ASSERT_EQ(duel.errorMessage, "");
    EXPECT_EQ(duel.freeTimes, 2);
    // The client asks again when the answer was lost.
    EXPECT_EQ(start().freeTimes, 2);
    EXPECT_EQ(start().rodeoInfos[3].moveRoute, duel.rodeoInfos[3].moveRoute);

    EXPECT_EQ(settle(2).intergral, duel.rodeoInfos[0].rewardItemNum + duel.rodeoInfos[1].rewardItemNum);
    const int64_t points = account().range.points;
    EXPECT_EQ(settle(6).rewardIndex, 2) << "the answer was lost";
    EXPECT_EQ(std::pair(account().range.points, account().range.gold), std::pair(points, int64_t{0}));

    // A client without lives left names the level that the player has lost.
    account().info.gems = 1000;
    start();
    while (buyLife().errorMessage.empty()) continue;
    const int64_t silver = account().range.silver;
    EXPECT_EQ(settle(3).rewardIndex, 2);
    EXPECT_EQ(account().range.silver, silver);

    start();
    settle(0);
    EXPECT_EQ(start().errorMessage, "NoTriesLeft");
    account().info.gems = 4;
    EXPECT_EQ(buyTries(1).errorMessage, "NotEnoughGems");
    EXPECT_EQ(buyTries(-9).errorMessage, "InvalidRequest");
    EXPECT_EQ(account().info.gems, 4);
    Clock::advance(24 * 3600);
    EXPECT_EQ(start().errorMessage, "");
}

TEST_F(RangeRules, WhatWasPaidToAnotherDeviceIsNoNews) {
    start();
    Caller& other = visitor("ann");
    ask<GC_RODEO_START_MESSAGE>(other, CG_RODEO_START_MESSAGE{});
    EXPECT_EQ(ask<GC_GET_RODEO_REWARD_MESSAGE>(other, CG_GET_RODEO_REWARD_MESSAGE{3}).rewardIndex, 3);
    const auto again = ask<GC_GET_RODEO_REWARD_MESSAGE>(visitor("ann"), CG_GET_RODEO_REWARD_MESSAGE{1});
    EXPECT_EQ(std::pair(again.errorMessage, again.rewardIndex), std::pair(std::string(), 0));
}

TEST_F(RangeRules, ADuelThatWasNeverSettledIsATry) {
    account().range.free = account().range.tries = 0;
    account().range.day = server::dateFromFive();
    account().info.gems = 5 * 20'001;
    EXPECT_EQ(buyTries(1).leftTimes, 1);
    const GC_RODEO_START_MESSAGE duel = start();
    EXPECT_EQ(duel.leftTimes + duel.freeTimes, 0);
    EXPECT_EQ(triesLeft(), 1);
    EXPECT_EQ(buyTries(20'000).leftTimes, 20'001) << "as many as the gems pay for";
    Clock::advance(600);
    EXPECT_EQ(start().rodeoInfos[3].moveRoute, duel.rodeoInfos[3].moveRoute);
    settle(1);
    EXPECT_EQ(triesLeft(), 20'000);
}

TEST_F(RangeRules, EveryOfferOfTheTicketShopsGivesWhatItSells) {
    for (const record::RodeoShop& shop : rangeShopsOf(playerOf(ann))) {
        for (const record::RodeoShopItem& item : shop.shopItems) {
            SCOPED_TRACE(item.id);
            int64_t& tickets = shop.shopType == 1   ? account().range.points
                               : shop.shopType == 2 ? account().range.silver
                                                    : account().range.gold;
            tickets = item.costNum - 1;
            EXPECT_EQ(buy(item.id).errorMessage, "NotEnoughTickets");
            tickets = 2 * item.costNum;
            EXPECT_EQ(buy(item.id).errorMessage, "");
            EXPECT_EQ(tickets, item.costNum);
            EXPECT_EQ(buy(item.id).errorMessage, item.limit == 1 ? "RangeSoldOut" : "");
        }
    }
    EXPECT_EQ(buy(999).errorMessage, "InvalidRequest");
}

TEST_F(RangeRules, AHeroIsForSaleWhereAGunWasBoughtBefore) {
    constexpr int Place = 108, Price = 600, Hero = 2;
    const auto hero = [&] { return rangeShopsOf(playerOf(ann)).front().shopItems.at(Place % 100 - 1); };
    account().range.points = 2 * Price;
    account().range.purchases = {{.id = Place, .count = 1}};
    ASSERT_EQ(std::pair(hero().itemId, hero().costNum), std::pair(RoleIds + Hero, Price));
    EXPECT_EQ(hero().buyTimes, 0);
    EXPECT_EQ(buy(Place).errorMessage, "");
    EXPECT_TRUE(owns(account(), ItemType::HERO, Hero));
    EXPECT_EQ(hero().buyTimes, 1);
    EXPECT_EQ(buy(Place).errorMessage, "RangeSoldOut");
}

// A good player wins nearly every duel, so the prizes must not be worth more than a try.
TEST_F(RangeRules, ADuelBringsNoMoreGoldAndGemsThanATryCosts) {
    double goldInGems = 1;
    for (const Goods& goods : goodsFor(playerOf(ann))) {
        if (goods.itemType == ShopDefinition::ItemTypes::Gold && goods.currency == Goods::Gems)
            goldInGems = std::min(goldInGems, goods.price / goods.count);
    }
    std::map<int, int> tickets;
    Chance chance(1);
    for (const record::RodeoInfo& level : dealRangeLevels(chance)) tickets[level.rewardItemType] += level.rewardItemNum;

    double worth = 0;
    for (const record::RodeoShop& shop : rangeShopsOf(playerOf(ann))) {
        double best = 0;
        for (const record::RodeoShopItem& item : shop.shopItems) {
            const double gems = item.itemType == ItemType::GEM    ? item.itemNum
                                : item.itemType == ItemType::GOLD ? item.itemNum * goldInGems
                                                                  : 0;
            best = std::max(best, gems / item.costNum * tickets[item.costType]);
        }
        worth += best;
    }
    const int price = ask<GC_GET_RODEO_INFO_MESSAGE>(ann, CG_GET_RODEO_INFO_MESSAGE{}).timesCost;
    EXPECT_LE(worth, price);
    EXPECT_GT(worth, price / 2.) << "it is a prize all the same";
}

} // namespace
