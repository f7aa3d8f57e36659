#include "app/layer/rank/RankLayer.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"
#include "game/rank/RankAward.h"
#include "game/rank/RankHelpView.h"
#include "game/rank/selectUserLayer.h"
#include "game/tables/RankDefined.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"

namespace DebugScreens {

namespace {
std::vector<record::RankUser> rankedUsers(int count, bool own = false) {
    std::vector<record::RankUser> users;
    for (int i = 0; i < count; ++i) users.push_back({5000 + i, i % 2 ? ChineseName : LongName, std::to_string(i + 4)});
    if (own) users.front().userId = UserInfo::getUserId();
    return users;
}

record::RankOpen openBoard(int rankType) {
    record::RankOpen board{rankType};
    if (!RankConfigInfo::find(rankType)->haveLevel) return board;
    for (int raidsId = 6001001; raidsId <= 6001010; ++raidsId) board.raidsIds.push_back(raidsId);
    return board;
}

GC_RANK_LIST fullPage(int rankModel, int rankType, int rows, int64_t count) {
    GC_RANK_LIST page{.rankModel = rankModel, .rankType = rankType, .raidsId = 6001001, .resetTime = 9 * 86400};
    page.rewardGroup = 1;
    for (int row = 0; row < rows; ++row) page.ranks.push_back({count, row + 1, rankedUsers(rankModel, row == 2)});
    page.playerRank = rows ? page.ranks[2] : record::RankInfo{0, -1, rankedUsers(1, true)};
    return page;
}

// Lists all boards, because the picture has to show the other tabs too.
void openRanks(int rankType, int rows = 12) {
    ViewRoute::current().GoTo("RankLayer");
    GC_GET_RANK_OPEN_LIST list{{openBoard(rankType)}};
    for (const int other : {1, 2, 9, 10, 11, 12, 13, 14}) {
        if (other != rankType) list.rankOpenArr.push_back(openBoard(other));
    }
    EventManager::dispatchEvent(list);
    EventManager::dispatchEvent(fullPage(RankConfigInfo::find(rankType)->isSingle ? 1 : 2, rankType, rows, Largest));
}

void openClassicRanks() {
    ViewRoute::current().GoTo(classic::RankLayer::RouteKey);
    EventManager::dispatchEvent(fullPage(1, 8, 20, 60010040099));
}

void showRankAwards() {
    const auto awards = Director::runningScene()->addChild(RankAward::Create(), {.at = Vec2{200, 400}, .z = 200});
    awards->UpdataRankAward({{ItemType::GEM, 1, 9999},
                             {ItemType::GOLD, 2, 9999},
                             {ItemType::ORE, 32, 60},
                             {ItemType::SKIN_PIECE, 1, 5},
                             {ItemType::SKIN_PIECE, 11, 5},
                             {ItemType::WEAPONS_PIECE, 10017, 5},
                             {ItemType::PVP_PROP, 5019, 3}});
}

constexpr Row RankRows[] = {
    {"ranks", [] { openRanks(RankTypes::DailyBattleVictory); }},
    {"ranks_levels", [] { openRanks(RankTypes::Skipmatch); }},
    {"ranks_pairs", [] { openRanks(RankTypes::Intimacy); }},
    {"ranks_empty", [] { openRanks(RankTypes::Dailykill, 0); }},
    {"ranks_classic", openClassicRanks, OlderLobby},
    {"rank_help", [] { Popup::Enqueue(RankHelpView::Create(RankTypes::Power)); }},
    {"rank_pair_cards",
     [] {
         const auto picker = selectUser::Create(rankedUsers(2));
         picker->setPosition(Director::center());
         Popup::Enqueue(picker);
     }},
    {"rank_awards", showRankAwards},
};
} // namespace

std::span<const Row> rankRows() { return RankRows; }

} // namespace DebugScreens
