#include "server/rules/Season.h"

#include <fmt/format.h>

#include "app/messages_cn/season/SeasonMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Dates.h"
#include "server/rules/Mail.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

using record::Reward;
using record::StoredSeason;

constexpr int64_t SeasonLength = int64_t{28} * 86400; // seconds
constexpr int LastSeasonLevel = 30;
constexpr int ExpOfALevel = 100;
constexpr int TicketPrice = 60; // in gems

int seasonNumber(int64_t second) { return static_cast<int>(second / SeasonLength); }

Reward prize(int itemType, int count) { return {.id = itemType, .itemType = itemType, .count = count}; }

Reward normalReward(int level) {
    if (level % 10 == 0) return prize(ItemType::GEM, level);
    return level % 3 == 0 ? prize(ItemType::ORE, 20 + 2 * level) : prize(ItemType::GOLD, 100 + 20 * level);
}

Reward ticketReward(int level) {
    if (level % 10 == 0) return {.id = 6006 + level / 10 * 4, .itemType = ItemType::SKYDIVING, .count = 1};
    return level % 2 == 0 ? prize(ItemType::GEM, 4 + level / 5) : prize(ItemType::GOLD, 300 + 40 * level);
}

// The rewards of all levels reached that haven't been paid yet.
std::vector<Reward> takeOpenRewards(StoredSeason& season) {
    std::vector<Reward> rewards;
    while (season.paidLevel < season.level) rewards.push_back(normalReward(++season.paidLevel));
    while (season.hasTicket && season.paidTicket < season.level) rewards.push_back(ticketReward(++season.paidTicket));
    return rewards;
}

// Mails what an ended season still owes, and gold for the level it ended on.
void settle(Player& player, StoredSeason& past) {
    std::vector<Reward> rewards = takeOpenRewards(past);
    if (const int levels = past.level - std::exchange(past.settledLevel, past.level))
        rewards.push_back(prize(ItemType::GOLD, 150 * levels));
    if (rewards.empty()) return;
    record::Mail mail{.title = "SeasonMailTitle", .content = fmt::format("SeasonMail|{}", past.level)};
    for (const Reward& reward : rewards) enclose(mail, {reward.id, reward.itemType, reward.count});
    writeMail(player, std::move(mail));
}

// Levels and a ticket from a season that hasn't come yet count in the present one.
void bringBack(const StoredSeason& later, StoredSeason& season) {
    const int before = season.level;
    if (std::tie(season.level, season.exp) < std::tie(later.level, later.exp))
        std::tie(season.level, season.exp) = std::tie(later.level, later.exp);
    if (season.settledLevel) season.settledLevel += season.level - before;
    season.hasTicket |= later.hasTicket;
    season.paidLevel = std::max(season.paidLevel, later.paidLevel);
    season.paidTicket = std::max(season.paidTicket, later.paidTicket);
}

// The last season is settled as soon as anything asks for the present one, but kept: it goes on if the clock was ahead.
StoredSeason& seasonOf(Player& player) {
    Account& account = player.account;
    StoredSeason& season = account.season;
    StoredSeason& other = account.otherSeason;
    const int present = seasonNumber(Clock::nowSeconds());
    if (season.number > present && other.number == present) {
        std::swap(season, other);
        bringBack(other, season);
    }
    if (!isOver(account, season.number, seasonNumber)) return season;
    StoredSeason past = std::exchange(season, other.number == present ? other : StoredSeason{present, 1});
    if (past.level > 0) settle(player, past);
    other = past;
    return season;
}

std::vector<record::SeasonLevelReward> track(int paid, Reward (*rewardOf)(int)) {
    enum State { NotReached = 1, Received };
    std::vector<record::SeasonLevelReward> rows;
    for (int level = 1; level <= LastSeasonLevel; ++level) {
        const Reward reward = rewardOf(level);
        rows.push_back({level <= paid ? Received : NotReached,
                        {{.id = reward.id, .count = reward.count, .itemType = reward.itemType}},
                        level});
    }
    return rows;
}

void tellSeason(Player& player) {
    const StoredSeason& season = seasonOf(player);
    const int64_t start = seasonNumber(Clock::nowSeconds()) * SeasonLength;
    player.send(GC_SHOW_SEASON_REWARD{.price = TicketPrice,
                                      .sale = 1,
                                      .time = static_cast<int>(start + SeasonLength - Clock::nowSeconds()),
                                      .startTime = Clock::format("%Y-%m-%d", start),
                                      .endTime = Clock::format("%Y-%m-%d", start + SeasonLength),
                                      .hasTicket = season.hasTicket,
                                      .normalRewards = track(season.paidLevel, normalReward),
                                      .ticketRewards = track(season.paidTicket, ticketReward)});
}

void payLevels(Player& player) {
    const std::vector<Reward> rewards = takeOpenRewards(seasonOf(player));
    if (!rewards.empty()) player.send(GC_SEASON_LEVEL_REWARD{payReward(player, rewards).rewards});
}

// Either answer is followed by the new state.
void buyTicket(Player& player, const CG_BUY_SEASON_TICKET&) {
    record::UserInfo& info = player.account.info;
    StoredSeason& season = seasonOf(player);
    const char* refusal = season.hasTicket ? "AlreadyOwned" : info.gems < TicketPrice ? "NotEnoughGems" : "";
    if (*refusal) {
        player.send(GC_BUY_SEASON_TICKET_FAIL{refusal});
        return tellSeason(player);
    }
    info.gems -= TicketPrice;
    season.hasTicket = 1;
    noteDeed(player, Deed::Purchase);
    payLevels(player);
    player.send(GC_BUY_SEASON_TICKET{toInt(info.gold), toInt(info.gems), toInt(info.fungible)});
    tellSeason(player);
}

} // namespace

void gainSeasonExperience(Player& player, int amount) {
    StoredSeason& season = seasonOf(player);
    const int before = season.level;
    season.exp += amount;
    for (; season.exp >= ExpOfALevel && season.level < LastSeasonLevel; season.exp -= ExpOfALevel) ++season.level;
    season.exp = std::min(season.exp, ExpOfALevel);
    player.send(GC_SEASON_LEVEL_UP{before, season.level, season.exp, ExpOfALevel});
}

void showSeason(Player& player) {
    const StoredSeason& season = seasonOf(player);
    player.send(GC_SEASON_LEVEL_UP{season.level, season.level, season.exp, ExpOfALevel});
    tellSeason(player);
}

void answerSeason(World& world) {
    world.on<CG_SHOW_SEASON_REWARD>([](Player& player, auto&) {
        payLevels(player);
        tellSeason(player);
    });
    world.on<CG_BUY_SEASON_TICKET>(buyTicket);
}

} // namespace server
