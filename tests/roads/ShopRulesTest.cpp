#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Rewards.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {
namespace Titles = ShopDefinition::Titles;

class ShopRules : public RulesTest {
protected:
    Account& account() { return playerOf(ann).account; }
    std::vector<record::ShopItemMsg> offers(int page) {
        for (const record::UserShop& entry : ask<GC_SHOPPING_ITEMS>(ann, CG_GET_SHOPPING_ITEMS{}).sales) {
            if (entry.pageType == page) return entry.subpages.at(0).shopItems;
        }
        return {};
    }
    GC_BUY_ITEM buy(const record::ShopItemMsg& offer, int number = 1) {
        return ask<GC_BUY_ITEM>(ann, CG_BUY_ITEM{.pageType = offer.pageType, .id = offer.id, .number = number});
    }

    Caller& ann = visitor("ann");
};

TEST_F(ShopRules, EveryDealIsNewToThePlayerCanBeBoughtToItsLimitAndEndsWithTheDay) {
    for (const bool isOlderLobby : {false, true}) {
        SCOPED_TRACE(isOlderLobby);
        isOlderLobby ? ann.send(CG_GET_USER_ADDITION{}) : ann.send(CG_SCENE_MOVE{.isFirst = 1});
        account().info.gold = account().info.gems = 100000;
        const auto deals = offers(Titles::Deals);
        ASSERT_EQ(deals.size(), isOlderLobby ? 6u : 9u);
        EXPECT_EQ(deals[0].disPrice, 0);
        for (const record::ShopItemMsg& deal : deals) {
            SCOPED_TRACE(deal.itemType);
            EXPECT_FALSE(deal.own);
            const int64_t wealth = account().info.gold + account().info.gems;
            const GC_BUY_ITEM reply = buy(deal, deal.limitBought);
            EXPECT_EQ(reply.errMsg, "");
            EXPECT_EQ(reply.item.bought, deal.limitBought);
            EXPECT_EQ(account().info.gold + account().info.gems,
                      wealth - static_cast<int64_t>(deal.disPrice * deal.limitBought) +
                          (deal.itemType == ShopDefinition::ItemTypes::Gold ? deal.itemNum : 0));
            EXPECT_NE(buy(deal).errCode, 0);
        }
        Clock::advance(86400);
        EXPECT_EQ(buy(deals[0]).errMsg, "OfferHasEnded");
        EXPECT_EQ(offers(Titles::Deals)[0].bought, 0);
    }
}

// Guns, their energy and what doubles box pieces serve in the first generation's lobby alone.
TEST_F(ShopRules, TheVillageSellsAndGivesOnlyWhatServesThere) {
    const std::set<int> older{ItemType::WEAPON, ItemType::WEAPON_SKIN, ItemType::WEAPON_TRIAL,
                              ShopDefinition::ItemTypes::WeaponPower, ShopDefinition::ItemTypes::DoubleBoxPiece};
    account().info.gems = 100000;
    const auto check = [&](const auto& things) {
        for (const auto& thing : things) EXPECT_FALSE(older.contains(thing.itemType)) << thing.itemType;
    };
    for (const record::UserShop& page : ask<GC_SHOPPING_ITEMS>(ann, CG_GET_SHOPPING_ITEMS{}).sales) {
        const auto& goods = page.subpages.at(0).shopItems;
        check(goods);
        for (const record::ShopItemMsg& offer : goods) {
            if (offer.itemType == ShopDefinition::ItemTypes::Package) check(packageGoods(offer.itemId));
            if (offer.itemType != ShopDefinition::ItemTypes::Box) continue;
            EXPECT_EQ(buy(offer).errMsg, "");
            check(only<GC_GET_REWARD>(ann).rewards);
        }
    }
    for (const record::RodeoShop& shop : ask<GC_GET_RODEO_INFO_MESSAGE>(ann, CG_GET_RODEO_INFO_MESSAGE{}).rodeoShops)
        check(shop.shopItems);
    check(ask<GC_BACKPACK>(ann, CG_GET_BACKPACK{}).items);
}

TEST_F(ShopRules, NoDealHasShardsForAWeaponThatNeedsNoMore) {
    auto& guns = account().info.ownedWeapons;
    for (record::UserOwnWeapon& gun : guns) gun.isOwn = 1, gun.level = 10;
    record::UserOwnWeapon& unfinished = guns.back();
    unfinished.level = 9;
    const auto shards = [&] {
        Clock::advance(86400);
        std::vector<int> ids;
        for (const record::ShopItemMsg& deal : offers(Titles::Deals)) {
            if (deal.itemType == ItemType::WEAPONS_PIECE) ids.push_back(deal.itemId);
        }
        return ids;
    };
    EXPECT_EQ(shards(), std::vector{unfinished.weaponId});
    unfinished.pieceNum = 9999;
    EXPECT_EQ(shards(), std::vector<int>{});
}

TEST_F(ShopRules, WhatIsRefusedCostsNothing) {
    ann.send(CG_GET_USER_ADDITION{});
    account().info.gold = account().info.gems = 1;
    struct Case {
        int page;
        size_t place;
        int number;
        int code;
    };
    for (const auto& [page, place, number, code] :
         {Case{Titles::Boxes, 0, 1, 1}, Case{Titles::Coins, 0, 1, 3}, Case{Titles::Gems, 0, 1, 2}, Case{9, 0, 1, 3},
          Case{Titles::Coins, 0, -5, 2}}) {
        SCOPED_TRACE(page);
        EXPECT_EQ(buy(offers(page).at(place), number).errCode, code);
    }
    EXPECT_EQ(std::tuple(account().info.gold, account().info.gems), std::tuple(1, 1));
}

TEST_F(ShopRules, BoxesAndPackagesBringTheirContents) {
    account().info.gold = account().info.gems = 10000;
    for (const record::ShopItemMsg& offer : {offers(Titles::Boxes).at(2), offers(7).at(0)}) {
        SCOPED_TRACE(offer.itemId);
        EXPECT_EQ(buy(offer).errCode, 0);
        const GC_GET_REWARD contents = only<GC_GET_REWARD>(ann);
        EXPECT_EQ(contents.boxId, offer.itemId);
        EXPECT_FALSE(contents.rewards.empty());
        EXPECT_EQ(contents.currentGold, account().info.gold);
    }
}

TEST_F(ShopRules, WhatIsOwnedOfAPackageBecomesGems) {
    ann.send(CG_GET_USER_ADDITION{});
    const record::ShopItemMsg package = offers(7).at(0);
    for (const record::Reward& item : packageGoods(package.itemId)) {
        if (item.itemType == ItemType::WEAPON) grant(playerOf(ann), item);
    }
    account().info.gems = static_cast<int64_t>(package.disPrice);
    EXPECT_EQ(buy(package).errCode, 0);
    EXPECT_EQ(only<GC_GET_REWARD>(ann).rewards.size(), packageGoods(package.itemId).size());
    EXPECT_GT(account().info.gems, 0);
}

TEST_F(ShopRules, ABalanceThatNoIntHoldsIsToldAsTheLargest) {
    account().info.gold = account().info.gems = 5'000'000'000;
    EXPECT_EQ(buy(offers(Titles::Boxes).at(0)).curGold, std::numeric_limits<int>::max());
}

} // namespace
