#include "server/rules/Career.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Boxes.h"

namespace server {
namespace {

constexpr size_t LogLength = 30;
// Noted for a dungeon run, which has no cups.
constexpr int NoCups = -1;

// The account's first entry is for playing alone, the second for pairs.
record::SeasonScoreInfo& scoreOf(Account& account, int mode) {
    std::vector<record::SeasonScoreInfo>& scores = account.seasonScores;
    while (scores.size() < 2)
        scores.push_back({.seasonId = 1, .gameType = scores.empty() ? GameType::SOLO : GameType::DUO});
    return scores[mode == GameType::DUO];
}

void log(Player& player, record::BattleLogInfo match) {
    std::vector<record::BattleLogInfo>& logs = player.account.battleLogs;
    match.id = logs.empty() ? 1 : logs.back().id + 1;
    match.userId = player.id();
    match.time = Clock::nowMs();
    logs.push_back(match);
    if (logs.size() > LogLength) logs.erase(logs.begin());
}

int cupsFor(int rank) {
    if (rank == 1) return 30;
    return rank <= 3 ? 15 : rank <= 5 ? 5 : 0;
}

const Account* accountOf(Player& player, int64_t userId) { return player.world.accounts.find(userId); }

} // namespace

void Career::noteBattle(Player& player, int mode, const GC_PVP_GAME_OVER& result) {
    const record::PvpPlayerFinishInfo& own = result.players.front();
    record::SeasonScoreInfo& score = scoreOf(player.account, mode);
    // The mean of all ratings.
    score.totalMark = (score.totalMark * score.gameTimes + static_cast<int>(own.score)) / (score.gameTimes + 1);
    ++score.gameTimes;
    score.winTimes += result.rank == 1;
    score.totalKills += own.kills;
    score.totalDamage += own.totalDamage;
    score.totalAliveTime += own.time;
    score.openAirDrop += own.openAirBox;
    score.maxKills = std::max(score.maxKills, own.kills);
    score.maxDamage = std::max(score.maxDamage, own.totalDamage);
    score.maxAliveTime = std::max(score.maxAliveTime, own.time);

    const int cups = cupsFor(result.rank);
    player.account.info.cups += cups;
    LobbyBoxes::noteBattle(player, own.kills, cups);
    log(player, {.kills = own.kills,
                 .mode = mode,
                 .rank = result.rank,
                 .cups = player.account.info.cups,
                 .addCups = cups,
                 .mark = own.score,
                 .weaponId = own.usedGunId});
}

void Career::noteRun(Player& player, const FinishedRun& run) {
    LobbyBoxes::noteRun(player, run.level);
    log(player, {.kills = run.kills,
                 .mode = run.mode,
                 .rank = run.level,
                 .cups = NoCups,
                 .mark = 100.0 * run.level / run.levels,
                 .weaponId = run.gun});
}

int Career::battlesOf(const Account& account) {
    int battles = 0;
    for (const record::SeasonScoreInfo& score : account.seasonScores) battles += score.gameTimes;
    return battles;
}

void answerCareer(World& world) {
    world.on<CG_SEASON_DETAIL>([](Player& player, auto& request) {
        const Account* account = accountOf(player, request.userId);
        player.send(account ? GC_SEASON_DETAIL{account->info.cups, account->seasonScores} : GC_SEASON_DETAIL{});
    });
    world.on<CG_BATTLE_LOGS>([](Player& player, auto& request) {
        const Account* account = accountOf(player, request.userId);
        player.send(account ? GC_BATTLE_LOGS{account->battleLogs} : GC_BATTLE_LOGS{});
    });
}

} // namespace server
