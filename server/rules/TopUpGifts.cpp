// The gifts for players who have paid once: a starter gift, and another on each of the next days of play.
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Payments.h"
#include "server/rules/Rewards.h"

namespace server {
namespace {

enum GiftState { GiftLater, GiftWaits, GiftTaken };
constexpr int StarterTaken = 2;

const record::Reward StarterGift{ItemType::GEM, ItemType::GEM, 60};
const record::Reward DayGifts[] = {
    {ItemType::GOLD, ItemType::GOLD, 2000}, {10022, ItemType::WEAPONS_PIECE, 20}, {10031013, ItemType::EQUIP, 1}};

// Days count from 1.
int stateOfGift(const Account& account, int day) {
    const record::StoredPromotions& stored = account.promotions;
    if (std::ranges::count(stored.topUpDays, day) > 0) return GiftTaken;
    const bool hasCome = account.signIns.daysPlayed >= stored.toppedUpOn + day - 1;
    return stored.toppedUp && hasCome ? GiftWaits : GiftLater;
}

std::vector<record::FirstExchangeListInfo> giftDays(const Account& account) {
    std::vector<record::FirstExchangeListInfo> days;
    for (int day = 1; day <= std::ssize(DayGifts); ++day) days.push_back({day, stateOfGift(account, day)});
    return days;
}

std::vector<record::Rewards> give(Player& player, const record::Reward& gift) {
    std::vector<record::Rewards> given;
    for (const record::Reward& reward : payReward(player, {gift}).rewards)
        given.push_back({reward.itemType, reward.id, reward.count});
    return given;
}

void listGifts(Player& player, const CG_GET_FIRSTEXCHANGE_INFO&) {
    const std::string now = std::to_string(Clock::nowSeconds()); // the gifts don't expire
    player.send(GC_GET_FIRSTEXCHANGE_INFO{.isnewplayer = player.account.info.isNewPlayer,
                                          .isexchange = player.account.promotions.toppedUp,
                                          .showtime = now,
                                          .servertime = now,
                                          .fristexchangelist = giftDays(player.account)});
}

void giveDay(Player& player, const CG_RECEIVE_FIRSTEXCHANGE& request) {
    Account& account = player.account;
    GC_RECEIVE_FIRSTEXCHANGE reply;
    const bool isDay = request.days >= 1 && request.days <= std::ssize(DayGifts);
    const int state = isDay ? stateOfGift(account, request.days) : GiftLater;
    if (state == GiftWaits) {
        account.promotions.topUpDays.push_back(request.days);
        reply.getRewards = give(player, DayGifts[request.days - 1]);
    } else {
        reply.errMsg = state == GiftTaken ? "AlreadyClaimed" : account.promotions.toppedUp ? "NotYet" : "NoTopUpYet";
    }
    reply.fristexchangelist = giftDays(account);
    player.send(reply);
}

void showStarter(Player& player, const CG_GET_FIRSTBLOOD_INFO&) {
    player.send(GC_GET_FIRSTBLOOD_INFO{player.account.promotions.starterTaken ? StarterTaken : 0,
                                       {{StarterGift.itemType, StarterGift.id, StarterGift.count}}});
}

void giveStarter(Player& player, const CG_FIRSTBLOOD_REWARD&) {
    record::StoredPromotions& stored = player.account.promotions;
    if (!stored.toppedUp) return player.send(GC_FIRSTBLOOD_REWARD{.errMsg = "NoTopUpYet"});
    if (stored.starterTaken) return player.send(GC_FIRSTBLOOD_REWARD{"AlreadyClaimed", StarterTaken});
    stored.starterTaken = 1;
    player.send(GC_FIRSTBLOOD_REWARD{"", StarterTaken, give(player, StarterGift)});
}

} // namespace

void answerTopUpGifts(World& world) {
    world.on<CG_GET_FIRSTEXCHANGE_INFO>(listGifts);
    world.on<CG_RECEIVE_FIRSTEXCHANGE>(giveDay);
    world.on<CG_GET_FIRSTBLOOD_INFO>(showStarter);
    world.on<CG_FIRSTBLOOD_REWARD>(giveStarter);
    // Invented names.
    world.always<CG_FIRSTEXCHANGE_GETNAMELIST>(
        GC_FIRSTEXCHANGE_GETNAMELIST{{"Maple", "Otto", "Juniper", "Basil", "Clover", "Milo"}});
}

} // namespace server
