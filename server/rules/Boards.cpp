#include "server/rules/Boards.h"

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "game/tables/RankAwardData.h"
#include "game/tables/RankDefined.h"
#include "server/classic/Siege.h"
#include "server/rules/Dates.h"
#include "server/rules/Equipment.h"
#include "server/rules/Mail.h"
#include "server/rules/Regulars.h"
#include "server/rules/Rewards.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

constexpr int LastRow = 99;

struct Board {
    enum Kind { Sum, Highest, Lowest };

    int rankType;
    int rankModel; // 2 for pairs
    Kind kind;
    int days; // the length of a period; 0: it never ends
    // The range of the computer players' final scores. On dungeon boards it depends on the dungeon.
    int least = 0;
    int most = 0;
};
constexpr Board AllBoards[] = {
    {RankTypes::DailyBattleVictory, 1, Board::Sum, 1, 0, 24},
    {RankTypes::Dailykill, 1, Board::Sum, 1, 1, 160},
    {RankTypes::Power, 1, Board::Highest, 0},
    {RankTypes::Cohorts, 1, Board::Sum, 1, 10, 400},
    {RankTypes::Skipmatch, 1, Board::Lowest, 0},
    {RankTypes::Intimacy, 2, Board::Sum, 0, 10, 900},
    {RankTypes::InfiniteOne, 1, Board::Highest, 0},
    {RankTypes::InfiniteTwo, 2, Board::Highest, 0},
    {ClassicChallenge, 1, Board::Highest, 7, 1, Siege::Waves},
    {ClassicChallenge, 2, Board::Highest, 7, 1, Siege::Waves},
};

struct Entry {
    int64_t count;
    std::vector<int64_t> userIds;
};

const Board* boardOf(int rankType, int rankModel) {
    const auto* board = std::ranges::find_if(
        AllBoards, [&](const Board& each) { return each.rankType == rankType && each.rankModel == rankModel; });
    return board == std::end(AllBoards) ? nullptr : board;
}

bool ranksDungeons(const Board& board) {
    const RankConfigInfo* info = RankConfigInfo::find(board.rankType);
    return info && info->haveLevel;
}

std::vector<int> dungeons() {
    std::vector<int> ids;
    for (const auto& [raidsId, dungeon] : tables().dungeons) {
        if (raidsId >= FirstDungeon) ids.push_back(raidsId);
    }
    return ids;
}

// In days since the epoch; so are all moments below. These days, too, begin at the local midnight.
double dayAt(const World& world, int64_t second) {
    const Clock::Calendar at = Clock::calendar(second);
    const int64_t localSecond = int64_t{dayNumber(second)} * 86400 + at.hour * 3600 + at.minute * 60 + at.second;
    return static_cast<double>(localSecond) / world.rules.boardDay;
}
double today(const World& world) { return dayAt(world, Clock::nowSeconds()); }

int periodAt(const Board& board, double moment) { return board.days ? static_cast<int>(moment / board.days) : 0; }
Numbering periodsOf(const World& world, const Board& board) {
    return [&](int64_t second) { return periodAt(board, dayAt(world, second)); };
}
Numbering daysOf(const World& world) {
    return [&](int64_t second) { return static_cast<int>(dayAt(world, second)); };
}

record::RankUser userOf(World& world, int64_t userId) {
    const Account* account = world.accounts.find(userId);
    const record::UserInfo info = account ? account->info : cardOfRegular(userId).value_or(record::UserInfo{});
    return {userId, info.nickName, info.photo, info.force};
}

// --- Computer players.

float regularPower(float skill) {
    const auto& levels = tables().heroes.begin()->second;
    const float at = skill * static_cast<float>(levels.size() - 1);
    const auto below = static_cast<size_t>(at);
    const auto above = std::min(below + 1, levels.size() - 1);
    return std::lerp(static_cast<float>(levels[below].force), static_cast<float>(levels[above].force),
                     at - static_cast<float>(below));
}

int64_t regularScore(const Board& board, int raidsId, float skill, float progress) {
    const float reached = skill * progress;
    const int dungeon = raidsId - TutorialDungeon;
    switch (board.rankType) {
        case RankTypes::Skipmatch:
            return std::lround(regularPower(std::min(1.f, 0.08f * static_cast<float>(dungeon) + 0.3f * (1 - reached))));
        case RankTypes::InfiniteOne:
        case RankTypes::InfiniteTwo:
            return std::lround(reached * static_cast<float>(tables().dungeons.at(raidsId).levels + 8));
        default:
            return std::lround(std::lerp(static_cast<float>(board.least), static_cast<float>(board.most), reached));
    }
}

// On a board with periods the computer players' scores grow until the period ends. On the others their scores stay the
// same, so that players can overtake them.
void addRegulars(World& world, const Board& board, int raidsId, double moment, std::vector<Entry>& entries) {
    const double periods = board.days ? moment / board.days : 0;
    const auto progress = board.days ? static_cast<float>(0.25 + 0.75 * (periods - std::floor(periods))) : 1;
    const auto period = static_cast<uint32_t>(periods);
    for (int i = 0; i < countRegulars(); i += board.rankModel) {
        // Without this factor, neighboring seeds would begin alike.
        Chance luck((((board.rankType * 131 + raidsId % 1000) * 131 + period) * 131 + i) * 2654435761u);
        const float skill = luck.real(0.1f, 1);
        const int64_t userId = FirstRegularId + i;
        const int64_t count = board.rankType == RankTypes::Power
                                  ? userOf(world, userId).force
                                  : regularScore(board, raidsId, skill * skill, progress);
        if (count <= 0) continue;
        Entry& entry = entries.emplace_back(Entry{count, {userId}});
        if (board.rankModel == 2) entry.userIds.push_back(userId + 1);
    }
}

// --- Players.

// The present period's score. The last period's is kept, too: that period goes on if the clock was ahead.
record::StoredScore& scoreOf(Player& player, const Board& board, int raidsId, int64_t partner) {
    std::vector<record::StoredScore>& scores = player.account.boards.scores;
    const Numbering periods = periodsOf(player.world, board);
    const int present = periods(Clock::nowSeconds());
    const auto isOfBoard = [&](const record::StoredScore& score) {
        return score.rankType == board.rankType && score.raidsId == raidsId && score.partner == partner;
    };
    const auto find = [&](const auto& isWanted) {
        return std::ranges::find_if(
            scores, [&](const record::StoredScore& score) { return isOfBoard(score) && isWanted(score.period); });
    };
    auto found = find([&](int period) { return period == present; });
    if (found == scores.end()) found = find([&](int period) { return !isOver(player.account, period, periods); });
    if (found != scores.end()) return *found;
    if (std::ranges::count_if(scores, isOfBoard) > 1) scores.erase(std::ranges::find_if(scores, isOfBoard));
    return scores.emplace_back(record::StoredScore{board.rankType, raidsId, partner, present});
}

// `partner` is 0 on a board of single players.
void score(Player& player, int rankType, int raidsId, int64_t partner, int64_t count) {
    const Board& board = *boardOf(rankType, partner ? 2 : 1);
    record::StoredScore& own = scoreOf(player, board, raidsId, partner);
    own.day = static_cast<int>(today(player.world));
    if (board.kind == Board::Sum) own.count += count;
    if (board.kind == Board::Highest) own.count = std::max(own.count, count);
    if (board.kind == Board::Lowest) own.count = own.count ? std::min(own.count, count) : count;
}

void addPlayers(const World& world, const Board& board, int raidsId, double moment, std::vector<Entry>& entries) {
    const int period = periodAt(board, moment);
    const Numbering periods = periodsOf(world, board);
    // Both players of a pair have its score, and one may have left a run before the other.
    std::map<std::vector<int64_t>, int64_t> best;
    for (const auto& [userId, account] : world.accounts.all()) {
        // `addRegulars` puts these on the boards of single players.
        if (board.rankModel == 1 && isRegular(userId)) continue;
        if (board.rankType == RankTypes::Power && !isBot(account)) best[{userId}] = account.info.force;
        for (const record::StoredScore& each : account.boards.scores) {
            if (each.rankType != board.rankType || each.raidsId != raidsId) continue;
            if (periodOf(account, each.period, periods) != period) continue;
            if ((each.partner != 0) != (board.rankModel == 2) || each.count <= 0) continue;
            std::vector<int64_t> users{userId};
            if (each.partner) users.push_back(each.partner);
            std::ranges::sort(users);
            best[users] = std::max(best[users], each.count);
        }
    }
    for (const auto& [users, count] : best) entries.push_back({count, users});
}

// --- Answers.

std::vector<Entry> standings(World& world, const Board& board, int raidsId, double moment) {
    std::vector<Entry> entries;
    addPlayers(world, board, raidsId, moment, entries);
    addRegulars(world, board, raidsId, moment, entries);
    std::ranges::stable_sort(entries, [&](const Entry& one, const Entry& other) {
        return board.kind == Board::Lowest ? one.count < other.count : one.count > other.count;
    });
    if (entries.size() > LastRow + 1) entries.resize(LastRow + 1);
    return entries;
}

record::RankInfo infoOf(World& world, const std::vector<Entry>& entries, size_t row) {
    record::RankInfo info{entries[row].count, static_cast<int64_t>(row) + 1};
    for (const int64_t userId : entries[row].userIds) info.users.push_back(userOf(world, userId));
    return info;
}

std::optional<size_t> ownRow(const Player& player, const std::vector<Entry>& entries) {
    const auto own = std::ranges::find_if(
        entries, [&](const Entry& entry) { return std::ranges::count(entry.userIds, player.id()) > 0; });
    return own == entries.end() ? std::nullopt : std::optional<size_t>(own - entries.begin());
}

record::RankInfo ownInfo(Player& player, const std::vector<Entry>& entries) {
    if (const auto row = ownRow(player, entries)) return infoOf(player.world, entries, *row);
    return {0, -1, {userOf(player.world, player.id())}};
}

int secondsToReset(const World& world, const Board& board) {
    const RankConfigInfo* info = RankConfigInfo::find(board.rankType);
    if (info && !info->haveTime) return 0;
    const double days = std::max(board.days, 1);
    const double periods = today(world) / days;
    return static_cast<int>(std::ceil((std::floor(periods) + 1 - periods) * days * world.rules.boardDay));
}

// The harder dungeons earn more.
int rewardGroupOf(const Board& board, int raidsId) {
    constexpr int HardDungeons = 6001006;
    return ranksDungeons(board) && raidsId >= HardDungeons ? 2 : 1;
}

void listBoards(Player& player, const CG_GET_RANK_OPEN_LIST&) {
    GC_GET_RANK_OPEN_LIST reply;
    for (const Board& board : AllBoards) {
        if (board.rankType == ClassicChallenge) continue;
        const int order = static_cast<int>(&board - AllBoards) + 1;
        reply.rankOpenArr.push_back({board.rankType, order, ranksDungeons(board) ? dungeons() : std::vector<int>{}});
    }
    player.send(reply);
}

// For a board or dungeon that doesn't exist, the answer is an empty board.
void showBoard(Player& player, const CG_RANK_LIST& request) {
    GC_RANK_LIST page{.rankModel = request.rankModel,
                      .rankType = request.rankType,
                      .raidsId = request.raidsId,
                      .playerRank = {0, -1, {userOf(player.world, player.id())}},
                      .oldRank = {0, -1},
                      .startRow = request.startRow,
                      .endRow = request.endRow,
                      .isEnd = 1};
    const Board* board = boardOf(request.rankType, request.rankModel);
    const bool isThere = board && (!ranksDungeons(*board) ||
                                   (request.raidsId >= FirstDungeon && tables().dungeons.contains(request.raidsId)));
    if (!isThere) return player.send(page);
    const int raidsId = ranksDungeons(*board) ? request.raidsId : 0;
    const std::vector<Entry> entries = standings(player.world, *board, raidsId, today(player.world));
    const int end = std::min(request.endRow, static_cast<int>(entries.size()) - 1) + 1;
    for (int row = std::max(request.startRow, 0); row < end; ++row)
        page.ranks.push_back(infoOf(player.world, entries, row));
    page.resetTime = secondsToReset(player.world, *board);
    page.rewardGroup = rewardGroupOf(*board, raidsId);
    page.playerRank = ownInfo(player, entries);
    page.isEnd = end == static_cast<int>(entries.size());
    player.send(page);
}

// --- Rewards.

// A board without periods only rewards players who have played for their place on that day.
bool hasPlayedFor(const Player& player, const Board& board, int raidsId, const Entry& entry, int day) {
    if (board.days) return true;
    const int64_t partner = entry.userIds.front() == player.id() ? entry.userIds.back() : entry.userIds.front();
    return std::ranges::any_of(player.account.boards.scores, [&](const record::StoredScore& score) {
        return score.rankType == board.rankType && score.raidsId == raidsId &&
               score.partner == (board.rankModel == 2 ? partner : 0) &&
               periodOf(player.account, score.day, daysOf(player.world)) == day;
    });
}

// The last day that was rewarded on that board.
int& rewardedDay(Account& account, const Board& board) {
    std::vector<int>& days = account.boards.rewardedDays;
    days.resize(std::max(days.size(), static_cast<size_t>(board.rankType) + 1));
    return days[board.rankType];
}

// Mails the reward for the place on that day, for all dungeons at once.
void rewardPlace(Player& player, const Board& board, int day) {
    int& rewarded = rewardedDay(player.account, board);
    if (rewarded == day) return;
    const double endOfDay = day + 0.999;
    record::Mail mail{.title = "RankMailTitle"};
    size_t best = LastRow;
    for (const int raidsId : ranksDungeons(board) ? dungeons() : std::vector{0}) {
        const std::vector<Entry> entries = standings(player.world, board, raidsId, endOfDay);
        const auto own = std::ranges::find_if(entries, [&](const Entry& entry) {
            return std::ranges::count(entry.userIds, player.id()) > 0 &&
                   hasPlayedFor(player, board, raidsId, entry, day);
        });
        if (own == entries.end()) continue;
        const auto row = static_cast<size_t>(own - entries.begin());
        best = std::min(best, row);
        const auto rank = static_cast<int64_t>(row) + 1;
        for (const RankPrize& prize :
             RankAwardData::getInstance().Of(board.rankType, rewardGroupOf(board, raidsId), rank))
            enclose(mail, {prize.id, prize.type, prize.amount});
    }
    if (mail.items.empty()) return;
    rewarded = day;
    mail.content = fmt::format("RankMail|{}|{}", RankConfigInfo::find(board.rankType)->name, best + 1);
    writeMail(player, std::move(mail));
}

// Nothing is handed out here: the rewards come by mail.
void refuseRankReward(Player& player, const CG_GET_RANK_REWARD&) {
    player.send(refuseReward(player, "rewardsendmail"));
}

} // namespace

void scoreBattle(Player& player, const GC_PVP_GAME_OVER& result) {
    constexpr int ForPlaying = 5, ForWinning = 15, PairPoints = 10;
    const bool won = result.rank == 1;
    const int kills = result.players.front().kills;
    score(player, RankTypes::Power, 0, 0, 0);
    score(player, RankTypes::DailyBattleVictory, 0, 0, won);
    score(player, RankTypes::Dailykill, 0, 0, kills);
    score(player, RankTypes::Cohorts, 0, 0, ForPlaying + kills + (won ? ForWinning : 0));
    // A battle's own computer players have negative ids and no accounts.
    const int64_t partner = result.players.back().userId;
    if (partner != player.id() && partner > 0) score(player, RankTypes::Intimacy, 0, partner, PairPoints);
}

void scoreDungeon(Player& player, const GC_PVE_GAME_OVER& result, int clearedFloors) {
    constexpr int PairPoints = 10;
    if (clearedFloors == 0 || result.raidsId < FirstDungeon) return;
    const int64_t partner = result.players.size() > 1 ? result.players.back().userId : 0;
    score(player, RankTypes::Power, 0, 0, 0);
    score(player, RankTypes::Cohorts, 0, 0, 2 * clearedFloors);
    score(player, partner ? RankTypes::InfiniteTwo : RankTypes::InfiniteOne, result.raidsId, partner, clearedFloors);
    if (partner) score(player, RankTypes::Intimacy, 0, partner, PairPoints);
    if (!partner && result.rank == 1) score(player, RankTypes::Skipmatch, result.raidsId, 0, player.account.info.force);
}

void scoreSiege(Player& player, int64_t partner, int wave) {
    // The computer's helper lives only in its match: nobody could look it up on the board.
    if (wave > 0 && (!partner || player.world.accounts.find(partner)))
        score(player, ClassicChallenge, 0, partner, wave);
}

void settleBoards(World& world) {
    const Numbering days = daysOf(world);
    const int present = days(Clock::nowSeconds());
    std::vector<Player*> due;
    for (Player* player : world.players()) {
        // Days that were noted while the clock was ahead are still to come.
        record::StoredBoards& boards = player->account.boards;
        boards.day = std::min(boards.day, present);
        std::ranges::replace_if(
            boards.rewardedDays, [present](int day) { return day > present; }, 0);
        if (isOver(player->account, boards.day, days)) due.push_back(player);
    }
    for (Player* player : due) {
        const int played = isBot(player->account) ? 0 : periodOf(player->account, player->account.boards.day, days);
        for (const Board& board : AllBoards) {
            if (played && RankConfigInfo::find(board.rankType)) rewardPlace(*player, board, played);
        }
    }
    for (Player* player : due) player->account.boards.day = days(Clock::nowSeconds());
}

void answerBoards(World& world) {
    world.on<CG_GET_RANK_OPEN_LIST>(listBoards);
    world.on<CG_RANK_LIST>(showBoard);
    world.on<CG_GET_RANK_REWARD>(refuseRankReward);
}

} // namespace server
