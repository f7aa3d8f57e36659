#include "server/rules/Promotions.h"

#include "app/layer/shop/ShopDefinition.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Json.h"
#include "game/Enums.h"
#include "server/rules/Backpack.h"
#include "server/rules/Camp.h"
#include "server/rules/Guns.h"
#include "server/rules/Rewards.h"
#include "server/rules/SignIns.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

using Prizes = std::vector<record::Reward>;

enum EventId { NewcomersGifts = 1, FirstTopUp = 2, DailyGifts = 4, WinterFestival = 6, CandyCarnival = 200 };
enum EventState { EventRuns, EventClaimable, EventReceived, EventOwned };
constexpr int OnEventsPage = 1; // as a `promotionType`
constexpr int CandyItem = 70002;

// The older lobby's screen shows a hero who holds the gun.
Prizes topUpPrizes(const Player& player) {
    return {{ItemType::GOLD, ItemType::GOLD, 3000},
            {ItemType::GEM, ItemType::GEM, 50},
            {ShopDefinition::SuperBox, ItemType::BOX, 2},
            Guns::serve(player) ? record::Reward{10018, ItemType::WEAPON, 1}
                                : record::Reward{10022, ItemType::WEAPONS_PIECE, 20}};
}

struct Trade {
    int id;
    int candy;
    record::Reward prize;
};
constexpr int HeroForCandy = 8, CandyParachute = 6006, ExpCard = 20001;
const Trade Trades[] = {
    {2001, 999, {HeroForCandy, ItemType::HERO, 1}},
    {2002, 999, {ItemType::GEM, ItemType::GEM, 80}},
    {2003, 600, {ShopDefinition::SuperBox, ItemType::BOX, 1}},
    {2004, 500, {CandyParachute, ItemType::SKYDIVING, 1}},
    {2005, 500, {10022, ItemType::WEAPONS_PIECE, 15}},
    {2006, 400, {ItemType::GEM, ItemType::GEM, 30}},
    {2007, 400, {ItemType::GOLD, ItemType::GOLD, 1500}},
    {2008, 300, {ExpCard, ItemType::EXP_CARD, 2}},
    {2009, 300, {ItemType::GOLD, ItemType::GOLD, 1000}},
};

int candyFor(Deed deed) {
    switch (deed) {
        case Deed::Monster:
            return 3;
        case Deed::Rival:
            return 20;
        case Deed::Adventure:
        case Deed::Battle:
            return 30;
        case Deed::Victory:
            return 100;
        default:
            return 0;
    }
}

// The prizes with the ids of the client's icons.
std::string picturesOf(const Player& player, const Prizes& prizes) {
    Json list = Json::array();
    for (const record::Reward& prize : usefulTo(player, prizes)) {
        const int id = prize.itemType == ItemType::HERO ? RoleIds + prize.id : prize.id;
        list.push(Json::object({{"itemId", id}, {"count", prize.count}, {"itemType", prize.itemType}}));
    }
    return list.dump();
}

int stateOfTrade(Account& account, const Trade& trade) {
    if (std::ranges::count(account.promotions.traded, trade.id) > 0) return EventReceived;
    if (Camp::owns(account, trade.prize.itemType, trade.prize.id)) return EventOwned;
    return itemCount(account, CandyItem) >= trade.candy ? EventClaimable : EventRuns;
}

int stateOfTopUp(const Account& account) {
    const record::StoredPromotions& stored = account.promotions;
    return stored.topUpClaimed ? EventReceived : stored.toppedUp ? EventClaimable : EventRuns;
}

bool canTrade(Account& account) {
    return std::ranges::any_of(
        Trades, [&account](const Trade& trade) { return stateOfTrade(account, trade) == EventClaimable; });
}

// Why a reward can't be claimed, as a text key; empty when it can.
std::string refusalOf(int state, std::string notYet) {
    if (state == EventClaimable) return "";
    return state == EventRuns ? std::move(notYet) : state == EventOwned ? "AlreadyOwned" : "AlreadyClaimed";
}

void trade(Player& player, const Trade& wanted) {
    const std::string refusal = refusalOf(stateOfTrade(player.account, wanted), "NotEnoughCandy");
    if (refusal.empty()) {
        changeBackpack(player, CandyItem, -wanted.candy);
        player.account.promotions.traded.push_back(wanted.id);
        player.send(payReward(player, {wanted.prize}));
    } else {
        player.send(refuseReward(player, refusal));
    }
    showPromotion(player, CandyCarnival);
    sendPromotions(player);
}

void claimTopUp(Player& player) {
    const std::string refusal = refusalOf(stateOfTopUp(player.account), "NoTopUpYet");
    if (!refusal.empty()) return player.send(refuseReward(player, refusal));
    player.account.promotions.topUpClaimed = 1;
    player.send(payReward(player, topUpPrizes(player)));
    sendPromotions(player);
}

} // namespace

void sendPromotions(Player& player) {
    Account& account = player.account;
    GC_PROMOTION_LIST reply;
    const auto add = [&](int id, int state, const Prizes& prizes = {}) {
        reply.promotions.push_back({.id = id,
                                    .promotionType = OnEventsPage,
                                    .state = state,
                                    .rewardInfo = picturesOf(player, prizes),
                                    .unlock = 1,
                                    .orderId = static_cast<int>(reply.promotions.size()) + 1});
    };
    if (!isSignInOver(account, NewcomerEvent)) add(NewcomersGifts, canSignIn(account, NewcomerEvent));
    add(DailyGifts, canSignIn(account, WeeklyEvent));
    add(CandyCarnival, canTrade(account));
    // The client takes no money, so this is for players whose payment was noted in another way.
    if (account.promotions.toppedUp) add(FirstTopUp, stateOfTopUp(account), topUpPrizes(player));
    add(WinterFestival, EventRuns);
    player.send(reply);
}

bool showPromotion(Player& player, int promotionId) {
    if (promotionId != CandyCarnival) return false;
    GC_PROMOTION_DETAIL reply{promotionId};
    const int candy = itemCount(player.account, CandyItem);
    for (const Trade& trade : Trades)
        reply.promotions.push_back({.id = trade.id,
                                    .stageCount = trade.candy,
                                    .doneCount = std::min(candy, trade.candy),
                                    .state = stateOfTrade(player.account, trade),
                                    .rewardInfo = picturesOf(player, {trade.prize}),
                                    .unlock = 1});
    player.send(reply);
    return true;
}

bool claimPromotion(Player& player, int promotionId) {
    const auto wanted = std::ranges::find(Trades, promotionId, &Trade::id);
    if (wanted == std::end(Trades) && promotionId != FirstTopUp) return false;
    wanted == std::end(Trades) ? claimTopUp(player) : trade(player, *wanted);
    return true;
}

void dropCandy(Player& player, Deed deed, int times) {
    if (const int pieces = candyFor(deed) * times) changeBackpack(player, CandyItem, pieces);
}

void noteTopUp(Player& player) {
    record::StoredPromotions& stored = player.account.promotions;
    if (!std::exchange(stored.toppedUp, 1)) stored.toppedUpOn = player.account.signIns.daysPlayed;
    sendPromotions(player);
}

void answerPromotions(World& world) {
    world.on<CG_PROMOTION_LIST>([](Player& player, auto&) { sendPromotions(player); });
}

} // namespace server
