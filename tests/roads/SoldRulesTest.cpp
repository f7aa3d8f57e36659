// Whatever is sold, given or opened: the account gains what the card has shown, and pays the price on it.
#include "app/layer/promotion/SignDayState.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Clock.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Goods.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Vip.h"
#include "tests/roads/RulesTest.h"
#include "tests/support/Holdings.h"

using namespace server;

namespace {

class SoldRules : public RulesTest {
protected:
    // Rich, and in one of the two lobbies.
    Caller& customer(bool isOlder) {
        Caller& caller = visitor(fmt::format("customer {}", ++_customers));
        isOlder ? caller.send(CG_GET_USER_ADDITION{}) : caller.send(CG_SCENE_MOVE{.isFirst = 1});
        wait();
        Account& account = playerOf(caller).account;
        account.info.gold = account.info.gems = 100'000;
        account.range.points = account.range.gold = account.range.silver = 10'000;
        return caller;
    }
    // The answers stay in the inbox.
    Holdings gain(Caller& caller, const AnyMessage& request) {
        const Holdings before(playerOf(caller));
        caller.inbox.clear();
        caller.send(request);
        wait();
        return Holdings(playerOf(caller)) - before;
    }
    std::vector<record::ShopItemMsg> shelves(Caller& caller) {
        std::vector<record::ShopItemMsg> all;
        for (const record::UserShop& page : ask<GC_SHOPPING_ITEMS>(caller, CG_GET_SHOPPING_ITEMS{}).sales) {
            for (const auto& subpage : page.subpages)
                all.insert(all.end(), subpage.shopItems.begin(), subpage.shopItems.end());
        }
        return all;
    }

private:
    int _customers = 0;
};

TEST_F(SoldRules, TheShopsOfBothLobbies) {
    for (const bool isOlder : {false, true}) {
        for (size_t i = 0; i < shelves(customer(isOlder)).size(); ++i) {
            Caller& caller = customer(isOlder);
            const record::ShopItemMsg offer = shelves(caller).at(i);
            const int currency = static_cast<int>(offer.costType);
            if (currency == Goods::Money && offer.disPrice > 0) continue; // for real money
            SCOPED_TRACE(fmt::format("offer {} of type {}", offer.id, offer.itemType));
            const Holdings gained = gain(caller, CG_BUY_ITEM{.pageType = offer.pageType, .id = offer.id, .number = 1});
            Holdings shown;
            shown.add(currency == Goods::Gems ? ItemType::GEM : ItemType::GOLD, 0,
                      -static_cast<int64_t>(offer.disPrice));
            if (offer.itemType == ShopDefinition::ItemTypes::Package) {
                shown.add(packageGoods(offer.itemId));
            } else if (offer.itemType == ShopDefinition::ItemTypes::Box) {
                shown.add(only<GC_GET_REWARD>(caller).rewards);
            } else {
                shown.add(offer.itemType, offer.itemId, offer.itemNum);
            }
            EXPECT_EQ(gained, shown);

            const record::UserInfo& purse = playerOf(caller).account.info;
            const int64_t before = currency == Goods::Gems ? purse.gems : purse.gold;
            gain(caller, CG_BUY_ITEM{.pageType = offer.pageType, .id = offer.id, .number = 1});
            EXPECT_LE(currency == Goods::Gems ? purse.gems : purse.gold, before) << "the second time";
        }
    }
}

// A pack makes up for things already owned, but with fewer gems than it costs.
TEST_F(SoldRules, APackCostsGemsEachTime) {
    constexpr int LongestOffer = 7 * 24 * 3600;
    Caller& caller = customer(true);
    const int64_t& gems = playerOf(caller).account.info.gems;
    for (int time = 0; time < 2; ++time, Clock::shiftWall(LongestOffer)) {
        for (const record::SalesPackage& pack : ask<GC_SALES_PACKAGES>(caller, CG_SALES_PACKAGES{}).packages) {
            SCOPED_TRACE(pack.id);
            const int64_t before = gems;
            EXPECT_EQ(ask<GC_BUY_SALES_PACKAGE>(caller, CG_BUY_SALES_PACKAGE{pack.id, 1}).code, 0);
            EXPECT_LT(gems, before);
        }
    }
}

TEST_F(SoldRules, ThePacks) {
    const std::vector<record::ShopItemMsg> shop = shelves(customer(true));
    for (const record::SalesPackage& pack : ask<GC_SALES_PACKAGES>(customer(true), CG_SALES_PACKAGES{}).packages) {
        SCOPED_TRACE(pack.id);
        for (const record::ShopItemMsg& offer : shop) {
            const bool isSame = offer.itemType == ShopDefinition::ItemTypes::Package && offer.itemId == pack.id;
            EXPECT_TRUE(!isSame || offer.disPrice == pack.price) << "the shop asks " << offer.disPrice;
        }
        Caller& caller = customer(true);
        Holdings shown;
        shown.add(ask<GC_SALES_PACKAGE_INFO>(caller, CG_SALES_PACKAGE_INFO{pack.id}).items);
        shown.add(ItemType::GEM, 0, -pack.price);
        EXPECT_EQ(gain(caller, CG_BUY_SALES_PACKAGE{pack.id, 1}), shown);
    }
}

TEST_F(SoldRules, TheFestivalsPacks) {
    for (const record::PackageShopItem& pack :
         ask<GC_EVENT_PACKAGE_INFO>(customer(true), CG_EVENT_PACKAGE_INFO{}).items) {
        SCOPED_TRACE(pack.id);
        Caller& caller = customer(true);
        const Holdings gained = gain(caller, CG_BUY_EVENT_PACKAGE{pack.id});
        const auto rewards = only<GC_GET_REWARD>(caller).rewards;
        Holdings shown;
        shown.add(rewards);
        shown.add(ItemType::GEM, 0, -pack.price);
        EXPECT_EQ(gained, shown);
        EXPECT_TRUE(std::ranges::equal(rewards, pack.packageItems, {}, &record::Reward::id));
    }
}

TEST_F(SoldRules, TheTicketShopsOfTheRange) {
    for (const record::RodeoShop& shop :
         ask<GC_GET_RODEO_INFO_MESSAGE>(customer(false), CG_GET_RODEO_INFO_MESSAGE{}).rodeoShops) {
        for (const record::RodeoShopItem& item : shop.shopItems) {
            SCOPED_TRACE(item.id);
            Holdings shown;
            shown.add(item.itemType, item.itemId, item.itemNum);
            shown.add(item.costType, 0, -item.costNum);
            EXPECT_EQ(gain(customer(false), CG_BUY_RODEO_SHOPITEM_MESSAGE{.id = item.id}), shown);
        }
    }
}

TEST_F(SoldRules, TheSignIns) {
    constexpr int Days = 7;
    Caller& caller = customer(true);
    for (int day = 0; day < Days; ++day, Clock::shiftWall(24 * 3600)) {
        wait();
        const auto check = [&](const auto& days, auto claim) {
            for (int i = 0; i < Days; ++i) {
                if (days.at(i).state != SignDayState::Claimable) continue;
                SCOPED_TRACE(i + 1);
                Holdings shown;
                shown.add(days[i].items);
                claim.day = i + 1;
                EXPECT_EQ(gain(caller, claim), shown);
            }
        };
        check(ask<GC_PERDAY_EVENT>(caller, CG_ASK_PERDAY_EVENT{.force = 1}).rewards, CG_GET_PERDAY_REWARD{});
        if (day + 1 < Days)
            check(ask<GC_ROOKIE_EVENT>(caller, CG_ASK_ROOKIE_EVENT{.force = 1}).rewards, CG_GET_ONE_ROOKIE_REWARD{});
    }
}

// Two offers of the events page: the first top-up, and the things that candy is traded for.
TEST_F(SoldRules, TheEvents) {
    constexpr int FirstTopUp = 2, Carnival = 200, Candy = 70002, AnyEnergy = 80002;
    for (const bool isOlder : {false, true}) {
        Caller& caller = customer(isOlder);
        countPayment(playerOf(caller), 6);
        changeBackpack(playerOf(caller), Candy, 10'000);
        std::vector<record::Promotion> rows =
            ask<GC_PROMOTION_DETAIL>(caller, CG_PROMOTION_DETAIL{Carnival}).promotions;
        const auto pages = ask<GC_PROMOTION_LIST>(caller, CG_PROMOTION_LIST{}).promotions;
        rows.push_back(*std::ranges::find(pages, FirstTopUp, &record::Promotion::id));
        for (const record::Promotion& row : rows) {
            SCOPED_TRACE(row.id);
            const Holdings gained = gain(caller, CG_GET_PROMOTION_REWARD{row.id});
            const auto rewards = only<GC_GET_REWARD>(caller).rewards;
            Holdings shown;
            shown.add(rewards);
            shown.add(0, Candy, -row.stageCount);
            EXPECT_EQ(gained, shown);
            // The page shows the rewards as these pictures.
            const std::vector<Json> pictures = Json::parse(row.rewardInfo).value_or(Json()).items();
            ASSERT_EQ(pictures.size(), rewards.size());
            for (size_t i = 0; i < rewards.size(); ++i) {
                const int id = rewards[i].itemType == Guns::Energy     ? AnyEnergy
                               : rewards[i].itemType == ItemType::HERO ? RoleIds + rewards[i].id
                                                                       : rewards[i].id;
                EXPECT_EQ(std::pair(pictures[i]["itemId"].asInt(), pictures[i]["count"].asInt()),
                          std::pair(id, rewards[i].count));
                // Shards bear the id of their weapon.
                EXPECT_EQ(pictures[i]["itemType"].asInt() == ItemType::WEAPONS_PIECE,
                          rewards[i].itemType == ItemType::WEAPONS_PIECE);
            }
        }
    }
}

TEST_F(SoldRules, TheBagsBoxesAndTrials) {
    Caller& caller = customer(false);
    ask<GC_BACKPACK>(caller, CG_GET_BACKPACK{});
    for (const int box : {90001, 90002, 90003}) {
        SCOPED_TRACE(box);
        changeBackpack(playerOf(caller), box, 1);
        const auto promised = ask<GC_BOX_DETAIL>(caller, CG_GET_BOX_DETAIL{box}).items;
        const Holdings gained = gain(caller, CG_USE_ITEM{box});
        const auto rewards = only<GC_GET_REWARD>(caller).rewards;
        EXPECT_GT(rewards.size(), 1u);
        Holdings shown;
        shown.add(rewards);
        shown.add(0, box, -1);
        EXPECT_EQ(gained, shown);
        for (const record::Reward& reward : rewards) {
            EXPECT_TRUE(std::ranges::any_of(promised, [&](const record::BoxItem& item) {
                return std::tuple(item.id, int{item.itemType}, item.count) ==
                       std::tuple(reward.id, int{reward.itemType}, reward.count);
            })) << reward.id;
        }
    }
    constexpr int FirstTrial = 500001, LastTrial = 500019, TrialToWeapon = 490000;
    Caller& shooter = customer(true);
    Player& player = playerOf(shooter);
    for (int trial = FirstTrial; trial <= LastTrial; ++trial) {
        changeBackpack(player, trial, 1);
        ask<GC_USE_ITEM_RESULT>(shooter, CG_USE_ITEM{trial});
        EXPECT_EQ(Guns::inHand(player.account).id, trial - TrialToWeapon);
    }
}

TEST_F(SoldRules, TheTreasureBoxOfTheVillage) {
    constexpr int Times = 10, Price = 90;
    const std::vector<Json> store = readTable("prod/storeData").items();
    Caller& caller = customer(false);
    const Holdings gained = gain(caller, CG_OPEN_TREASURE_BOX_MESSAGE{Times});
    Holdings shown;
    shown.add(ItemType::GEM, 0, -Price);
    // Each prize names a row of the table, and the gems that replace it, if any.
    for (const std::string& prize : only<GC_OPEN_TREASURE_BOX_MESSAGE>(caller).rewardIds) {
        int index = 0, gems = 0;
        ASSERT_EQ(std::sscanf(prize.c_str(), "%d|%d", &index, &gems), 2);
        const Json& row = store.at(index - 1);
        gems ? shown.add(ItemType::GEM, 0, gems)
             : shown.add(row["goodsType"].asInt(), row["goodsId"].asInt(), row["goodsNum"].asInt());
    }
    EXPECT_EQ(gained, shown);
}

TEST_F(SoldRules, TheTreasureBoxPaysNobodyWhoHasAllHeroes) {
    Caller& caller = customer(false);
    record::UserInfo& info = playerOf(caller).account.info;
    for (record::UserOwnHero& hero : info.ownedHeros) hero.isOwn = 1;
    for (int i = 0; i < 30; ++i) {
        const int64_t before = info.gems;
        gain(caller, CG_OPEN_TREASURE_BOX_MESSAGE{10});
        EXPECT_LE(info.gems, before);
    }
}

TEST_F(SoldRules, TheTrophyRoad) {
    Caller& caller = customer(true);
    playerOf(caller).account.info.cups = 99'999;
    for (const record::CupsTask& step : ask<GC_CUPS_INFO>(caller, CG_CUPS_INFO{}).tasks) {
        SCOPED_TRACE(step.cups);
        const Holdings gained = gain(caller, CG_RECEIVE_CUPS_REWARD{step.cups});
        Holdings shown;
        for (const record::Reward& reward : only<GC_RECEIVE_CUPS_REWARD>(caller).rewards) {
            reward.changeGems ? shown.add(ItemType::GEM, 0, reward.changeGems)
                              : shown.add(reward.itemType, reward.id, reward.count);
        }
        for (const GC_GET_BOX_REWARD& box : caller.heard<GC_GET_BOX_REWARD>()) shown.add(box.rewards);
        EXPECT_EQ(gained, shown);
        EXPECT_NE(gained, Holdings());
    }
}

// Deals, boxes and packs have energy only for guns that still need it on their way to the top level.
TEST_F(SoldRules, NoEnergyIsForAGunThatNeedsNoMore) {
    Caller& caller = customer(true);
    Account& account = playerOf(caller).account;
    const std::vector<int> guns = Guns::upgradable(account);
    ASSERT_FALSE(guns.empty());
    for (const int gun : guns) Guns::addEnergy(account, gun, 99'999);
    EXPECT_EQ(Guns::upgradable(account), std::vector<int>{});
    Clock::shiftWall(24 * 3600);
    wait();
    for (const record::ShopItemMsg& offer : shelves(caller))
        EXPECT_NE(offer.itemType, ShopDefinition::ItemTypes::WeaponPower);
    constexpr int AnyEnergy = 80002;
    EXPECT_EQ(grant(playerOf(caller), {AnyEnergy, ItemType::ACTIVITY, 20}).itemType, ItemType::GOLD);
}

} // namespace
