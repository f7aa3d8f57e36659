#include "server/rules/Range.h"

#include "app/messages_cn/Plausible.h"
#include "engine/Clock.h"
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Dates.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

using record::RodeoInfo;
using record::StoredRange;

constexpr int FreeTriesADay = 3;
constexpr int TryPrice = 5; // in gems, as are the lives
constexpr int FirstLifePrice = 3, NextLifePrice = 3;
constexpr int LivesADuel = 3;
// A target's width and height as drawn, from its knees up.
constexpr const char* Figure = "76:96";

// The target runs to `end` percent of its way, and stands there.
struct Leg {
    int end;
    float stand;
    int speed;
};
struct LevelPlan {
    int gunSpeed;
    int gunRange;
    int bulletSpeed;
    std::vector<Leg> route;
    int ticket;
    int prize;
};

const std::vector<LevelPlan>& levelPlans() {
    using namespace ShopDefined::ItemTypes;
    static const std::vector<LevelPlan> plans{
        {0, 0, 1500, {{44, 1.6f, 380}, {100, 0, 420}}, IntergralTicket, 10},
        {0, 0, 1400, {{100, 0, 340}}, IntergralTicket, 20},
        {110, 60, 1300, {{30, 0.7f, 440}, {62, 0.7f, 440}, {100, 0, 520}}, SilverTicket, 2},
        {190, 110, 1200, {{100, 0, 470}}, SilverTicket, 6},
        {260, 150, 1100, {{28, 0, 700}, {52, 0.4f, 400}, {100, 0, 680}}, GoldTicket, 1},
        {330, 190, 1000, {{35, 0, 800}, {70, 0, 520}, {100, 0, 800}}, GoldTicket, 4},
    };
    return plans;
}

std::string routeOf(const LevelPlan& plan, float pace) {
    std::string route;
    for (const Leg& leg : plan.route)
        route += fmt::format("{}{}_{}_{}", route.empty() ? "" : ",", leg.end, leg.stand, std::lround(leg.speed * pace));
    return route;
}

// The shooting range as it is today.
StoredRange& rangeOf(Player& player) {
    StoredRange& range = player.account.range;
    if (beginsAnew(player.account, range.day, dateFromFive)) range.free = FreeTriesADay;
    return range;
}

// A duel that was never settled is dealt again: either the answer to its start was lost, or the client has quit.
int triesLeft(const StoredRange& range) { return range.free + range.tries + !range.levels.empty(); }

int lifePrice(const StoredRange& range) { return FirstLifePrice + range.lives * NextLifePrice; }

void showRange(Player& player, const CG_GET_RODEO_INFO_MESSAGE&) {
    const StoredRange& range = rangeOf(player);
    player.send(GC_GET_RODEO_INFO_MESSAGE{.intergral = toInt(range.points),
                                          .goldTrophy = toInt(range.gold),
                                          .silverTrophy = toInt(range.silver),
                                          .free = range.free,
                                          .leftTimes = triesLeft(range) - range.free,
                                          .timesCost = TryPrice,
                                          .rodeoShops = rangeShopsOf(player)});
}

void sellTries(Player& player, const CG_BUY_RODEO_TIMES_MESSAGE& request) {
    StoredRange& range = rangeOf(player);
    const int64_t cost = int64_t{request.buyTimes} * TryPrice;
    const bool isPossible = request.buyTimes > 0 && request.buyTimes <= MostPlausible - triesLeft(range);
    const char* refusal = !isPossible ? "InvalidRequest" : cost > player.account.info.gems ? "NotEnoughGems" : "";
    if (!*refusal) {
        player.account.info.gems -= cost;
        range.tries += request.buyTimes;
        noteDeed(player, Deed::Purchase);
    }
    // The client shows this number as it is, so it includes the free tries.
    player.send(
        GC_BUY_RODEO_TIMES_MESSAGE{*refusal != 0, refusal, triesLeft(range), *refusal ? 0 : static_cast<int>(cost)});
}

void startDuel(Player& player, const CG_RODEO_START_MESSAGE&) {
    StoredRange& range = rangeOf(player);
    if (range.levels.empty()) {
        if (range.free + range.tries <= 0)
            return player.send(GC_RODEO_START_MESSAGE{.errorCode = 1, .errorMessage = "NoTriesLeft"});
        --(range.free > 0 ? range.free : range.tries);
        range.levels = dealRangeLevels(player.world.chance);
        if (player.world.rules.marksRange) range.levels.front().canBiHit = 0;
        range.lives = 0;
        range.startedAt = Clock::nowSeconds();
    }
    range.lifeLevel = 0;
    player.send(GC_RODEO_START_MESSAGE{.leftTimes = range.tries,
                                       .lifeTimes = LivesADuel - range.lives,
                                       .buylifeCost = lifePrice(range),
                                       .freeTimes = range.free,
                                       .rodeoInfos = range.levels});
}

void sellLife(Player& player, const CG_BUY_RODEO_LIFE_MESSAGE& request) {
    StoredRange& range = rangeOf(player);
    const int price = lifePrice(range);
    const bool isPossible = !range.levels.empty() && range.lives < LivesADuel;
    const char* refusal = !isPossible ? "InvalidRequest" : price > player.account.info.gems ? "NotEnoughGems" : "";
    if (!*refusal) {
        player.account.info.gems -= price;
        ++range.lives;
        range.lifeLevel = request.index;
        for (RodeoInfo& level : range.levels) level.canBiHit = 1;
    }
    player.send(GC_BUY_RODEO_LIFE_MESSAGE{*refusal != 0, refusal, range.tries + range.free, LivesADuel - range.lives,
                                          lifePrice(range), range.levels});
}

// With all lives used up, the client names the level that it has lost. But if it never heard of the last life, it names
// the last level that it cleared.
int levelsToPay(const StoredRange& range, int maxIndex) {
    const int count = static_cast<int>(range.levels.size());
    if (range.lives >= LivesADuel && maxIndex < count && maxIndex >= range.lifeLevel) --maxIndex;
    return std::clamp(maxIndex, 0, count);
}

void settleDuel(Player& player, const CG_GET_RODEO_REWARD_MESSAGE& request) {
    StoredRange& range = rangeOf(player);
    const bool isKnown = range.startedAt > 0;
    // A client that has missed the answer asks again.
    if (!range.levels.empty()) range.paidLevels = levelsToPay(range, request.maxIndex);
    const auto levels = std::exchange(range.levels, {});
    for (size_t i = 0; i < std::min<size_t>(levels.size(), range.paidLevels); ++i)
        grant(player, {.itemType = levels[i].rewardItemType, .count = levels[i].rewardItemNum});
    player.send(GC_GET_RODEO_REWARD_MESSAGE{!isKnown, isKnown ? "" : "InvalidRequest", toInt(range.points),
                                            toInt(range.gold), toInt(range.silver), range.paidLevels});
}

} // namespace

std::vector<RodeoInfo> dealRangeLevels(Chance& chance) {
    constexpr int Heroes = 9;
    std::vector<int> heroes;
    for (int hero = 1; hero <= Heroes; ++hero) heroes.push_back(RoleIds + hero);
    chance.shuffle(heroes);
    std::vector<RodeoInfo> levels;
    for (const LevelPlan& plan : levelPlans()) {
        const int index = static_cast<int>(levels.size()) + 1;
        levels.push_back({.index = index,
                          .monsterId = heroes[index - 1],
                          .gunMoveSpeed = plan.gunSpeed,
                          .gunMoveRange = plan.gunRange,
                          .bulletRange = 20,
                          .bulletSpeed = static_cast<double>(plan.bulletSpeed),
                          .attackScope = Figure,
                          .moveRoute = routeOf(plan, chance.real(0.92f, 1.08f)),
                          .rewardItemType = plan.ticket,
                          .rewardItemNum = plan.prize,
                          .canBiHit = 1});
    }
    return levels;
}

void answerRange(World& world) {
    world.on<CG_GET_RODEO_INFO_MESSAGE>(showRange);
    world.on<CG_BUY_RODEO_TIMES_MESSAGE>(sellTries);
    world.on<CG_RODEO_START_MESSAGE>(startDuel);
    world.on<CG_BUY_RODEO_LIFE_MESSAGE>(sellLife);
    world.on<CG_GET_RODEO_REWARD_MESSAGE>(settleDuel);
    answerRangeShops(world);
}

} // namespace server
