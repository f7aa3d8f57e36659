#include "server/rules/Payments.h"

#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/tables/GemCards.h"
#include "server/rules/Dates.h"
#include "server/rules/Mail.h"
#include "server/rules/Rewards.h"
#include "server/rules/Terms.h"
#include "server/rules/Vip.h"

namespace server {
namespace {

using record::StoredSales;

constexpr int PaymentBox = 2;
constexpr int FirstCard = 100; // a card's offer id is this plus its type

// Yuan, and the gems for them. The client shows the first payment for a pack as doubled.
const std::vector<record::RechargeInfo>& offers() {
    static const std::vector<record::RechargeInfo> list = [] {
        constexpr std::pair<int, int> packs[] = {{6, 60}, {30, 300}, {68, 680}, {128, 1280}, {328, 3280}, {648, 6480}};
        std::vector<record::RechargeInfo> made;
        for (const auto& [rmb, gems] : packs) {
            const int id = static_cast<int>(made.size()) + 1;
            made.push_back(
                {.id = id, .shoppingId = id, .rmb = rmb, .gems = gems, .firstAddGems = gems, .addGems = gems / 10});
        }
        return made;
    }();
    return list;
}

void credit(Player& player, int rmb, int gems) {
    countPayment(player, rmb);
    GC_GET_REWARD paid = payReward(player, {{.id = ItemType::GEM, .itemType = ItemType::GEM, .count = gems}}, 1);
    paid.boxType = PaymentBox;
    player.send(paid);
}

struct Card {
    GemCards::Types type;
    int days;
    const char* title;
    Terms StoredSales::*terms;
};
constexpr Card Cards[] = {{GemCards::Types::Monthly, 30, "MonthlyCard", &StoredSales::monthCard},
                          {GemCards::Types::Week, 7, "WeeklyCard", &StoredSales::weekCard}};

void tellCards(Player& player) {
    updateCards(player.account);
    player.send(GC_CARD_LIMIT{player.account.info.monthLimit, player.account.info.weekLimit});
}

void payDay(Player& player, const Card& card) {
    const int gems = GemCards::SourceOf(card.type).dayDiamonds;
    writeMail(player, {.title = card.title,
                       .content = "CardGemsOfTheDay",
                       .items = {{.id = ItemType::GEM, .itemType = ItemType::GEM, .count = gems}}});
}

// A card pays when it is bought, and then each day until the day before it ends.
bool paysToday(const Terms& terms) { return dayNumber() < dayNumber(endOf(terms)); }

bool buyCard(Player& player, int offerId) {
    for (const Card& card : Cards) {
        if (offerId != FirstCard + static_cast<int>(card.type)) continue;
        Terms& terms = player.account.sales.*card.terms;
        if (!paysToday(terms)) payDay(player, card);
        prolong(terms, daysLater(nextStart(terms), card.days));
        const GemCards::Source& source = GemCards::SourceOf(card.type);
        credit(player, static_cast<int>(source.price), source.nowDiamonds);
        tellCards(player);
        return true;
    }
    return false;
}

} // namespace

bool finishPayment(Player& player, int offerId) {
    const auto offer = std::ranges::find(offers(), offerId, &record::RechargeInfo::id);
    if (offer == offers().end()) return buyCard(player, offerId);
    std::vector<int>& paid = player.account.sales.paidOffers;
    const bool isFirst = std::ranges::count(paid, offerId) == 0;
    if (isFirst) paid.push_back(offerId);
    credit(player, offer->rmb, offer->gems + (isFirst ? offer->firstAddGems : offer->addGems));
    return true;
}

void updateCards(Account& account) {
    const int64_t now = Clock::nowSeconds();
    account.info.monthLimit = std::max<int64_t>(0, endOf(account.sales.monthCard) - now);
    account.info.weekLimit = std::max<int64_t>(0, endOf(account.sales.weekCard) - now);
}

void payCards(Player& player) {
    if (!beginsAnew(player.account, player.account.sales.cardDay, dateOf)) return;
    for (const Card& card : Cards) {
        if (paysToday(player.account.sales.*card.terms)) payDay(player, card);
    }
    tellCards(player);
}

void answerPayments(World& world) {
    answerTopUpGifts(world);
    world.on<CG_GET_RECHARGE_LIST>([](Player& player, auto&) {
        GC_GET_RECHARGE_LIST list{offers()};
        for (record::RechargeInfo& offer : list.rechargeInfos) {
            if (std::ranges::count(player.account.sales.paidOffers, offer.id)) offer.firstAddGems = 0;
        }
        player.send(list);
    });
}

} // namespace server
