// What gems and finished payments buy, and that a new login still has it.
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Payments.h"
#include "server/rules/Rewards.h"
#include "server/rules/Season.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class SalesRules : public RulesTest {
protected:
    Account& account() { return playerOf(ann).account; }
    std::vector<record::SalesPackage> packages() { return ask<GC_SALES_PACKAGES>(ann, CG_SALES_PACKAGES{}).packages; }
    GC_BUY_SALES_PACKAGE buy(int id, bool confirm = true) {
        return ask<GC_BUY_SALES_PACKAGE>(ann, CG_BUY_SALES_PACKAGE{id, confirm});
    }

    Caller& ann = visitor("ann");
};

TEST_F(SalesRules, EveryPackageGivesWhatItShowsOnceAndForGood) {
    enum Outcome { Bought, NeedsConfirming, Refused };
    const auto offers = packages();
    ASSERT_EQ(offers.size(), 5u);
    account().info.gems = 0;
    EXPECT_EQ(buy(offers[0].id).code, Refused);
    for (const record::SalesPackage& offer : offers) {
        SCOPED_TRACE(offer.id);
        EXPECT_GT(offer.remainTime, 0);
        const auto goods = ask<GC_SALES_PACKAGE_INFO>(ann, CG_SALES_PACKAGE_INFO{offer.id}).items;
        ASSERT_FALSE(goods.empty());
        account().info.gems = offer.price;
        const int64_t gold = account().info.gold;
        const GC_BUY_SALES_PACKAGE reply = buy(offer.id);
        ASSERT_EQ(reply.code, Bought);
        EXPECT_EQ(reply.curGems, account().info.gems);
        EXPECT_GT(account().info.gold, gold);
        account().info.gems = offer.price;
        EXPECT_EQ(buy(offer.id).code, Refused) << "until it is offered again";
        EXPECT_EQ(account().info.gems, offer.price);
    }
    EXPECT_TRUE(packages().empty());
    EXPECT_TRUE(ask<GC_SALES_PACKAGES>(ann, CG_SALES_PACKAGE_INFO{1}).packages.empty()) << "a late tap is answered";
    restartServer();
    Caller& again = visitor("ann");
    Account& kept = playerOf(again).account;
    EXPECT_TRUE(owns(kept, ItemType::WEAPON, 10019));
    EXPECT_TRUE(owns(kept, ItemType::WEAPON_SKIN, 10102));
    EXPECT_TRUE(owns(kept, ItemType::HERO, 9));
}

TEST_F(SalesRules, WhatIsOwnedNeedsAWordAndBecomesGems) {
    grant(playerOf(ann), {.id = 10019, .itemType = ItemType::WEAPON, .count = 1});
    account().info.gems = 100;
    EXPECT_EQ(buy(1, false).code, 1);
    EXPECT_EQ(account().info.gems, 100);
    EXPECT_EQ(buy(1).code, 0);
    EXPECT_GT(account().info.gems, 60);
}

TEST_F(SalesRules, APaymentBringsGemsAndCardsPayEveryDay) {
    constexpr int WeeklyCard = 102;
    const int64_t before = account().info.gems;
    EXPECT_FALSE(finishPayment(playerOf(ann), 77));
    ASSERT_TRUE(finishPayment(playerOf(ann), 1));
    EXPECT_EQ(account().info.gems, before + 120) << "doubled the first time";
    ASSERT_TRUE(finishPayment(playerOf(ann), WeeklyCard));
    wait();
    EXPECT_EQ(only<GC_CARD_LIMIT>(ann).weekLimitTime, 7 * 86400);
    EXPECT_EQ(ask<GC_USER_INFO>(ann, CG_GET_USER_INFO{ann.userId()}).user.weekLimit, 7 * 86400);
    for (int day = 0; day < 9; ++day) {
        Clock::advance(86400);
        visitor("ann");
        visitor("ann");
    }
    EXPECT_EQ(std::ranges::count_if(account().mails, [](const auto& mail) { return mail.title == "WeeklyCard"; }), 7);
}

TEST_F(SalesRules, TheTicketPaysTheLevelsThatWereReachedToo) {
    gainSeasonExperience(playerOf(ann), 350);
    ask<GC_SHOW_SEASON_REWARD>(ann, CG_SHOW_SEASON_REWARD{});
    EXPECT_EQ(only<GC_SEASON_LEVEL_REWARD>(ann).rewards.size(), 4u);
    account().info.gems = 0;
    ask<GC_BUY_SEASON_TICKET_FAIL>(ann, CG_BUY_SEASON_TICKET{});
    account().info.gems = 60;
    EXPECT_TRUE(ask<GC_SHOW_SEASON_REWARD>(ann, CG_BUY_SEASON_TICKET{}).hasTicket);
    EXPECT_EQ(only<GC_SEASON_LEVEL_REWARD>(ann).rewards.size(), 4u);
    EXPECT_EQ(only<GC_BUY_SEASON_TICKET>(ann).curGems, account().info.gems);
    ask<GC_SHOW_SEASON_REWARD>(ann, CG_SHOW_SEASON_REWARD{});
    EXPECT_TRUE(ann.heard<GC_SEASON_LEVEL_REWARD>().empty()) << "each level pays once";
}

TEST_F(SalesRules, WhatAnEndedSeasonStillOwesComesByMail) {
    account().info.gems = 60;
    ask<GC_SHOW_SEASON_REWARD>(ann, CG_BUY_SEASON_TICKET{});
    gainSeasonExperience(playerOf(ann), 250);
    --account().season.number;
    const size_t mails = account().mails.size();
    restartServer();
    Caller& later = visitor("ann");
    Account& account = playerOf(later).account;
    EXPECT_EQ(std::tuple(account.season.level, account.season.hasTicket), std::tuple(1, 0));
    ASSERT_EQ(account.mails.size(), mails + 1);

    // Levels 2 and 3 of both tracks, and the settlement.
    const int64_t gold = account.info.gold, gems = account.info.gems, ore = account.ore;
    ask<GC_GET_REWARD>(later, CG_RECEIVE_MAIL_ITEM{static_cast<int>(account.mails.back().id)});
    EXPECT_EQ(account.info.gold - gold, 140 + 420 + 450);
    EXPECT_EQ(std::tuple(account.info.gems - gems, account.ore - ore), std::tuple(4, 26));

    gainSeasonExperience(playerOf(later), 50);
    EXPECT_EQ(account.mails.size(), mails + 1);
}

TEST_F(SalesRules, WhoIsThereAsASeasonEndsBeginsTheNextOneThatDay) {
    gainSeasonExperience(playerOf(ann), 250);
    --account().season.number;
    Clock::shiftWall(24 * 3600);
    wait(1);
    const GC_SEASON_LEVEL_UP told = ann.heard<GC_SEASON_LEVEL_UP>().back();
    EXPECT_EQ(std::tuple(told.to, told.curExp), std::tuple(1, 0));
    EXPECT_EQ(std::ranges::count(account().mails, "SeasonMailTitle", &record::Mail::title), 1);
}

} // namespace
