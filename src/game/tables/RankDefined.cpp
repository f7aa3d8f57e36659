#include "game/tables/RankDefined.h"

#include <algorithm>
#include <iterator>

namespace {
constexpr RankConfigInfo Boards[] = {
    {RankTypes::DailyBattleVictory, "每日吃鸡数榜", "brWins", "brwinsnum", true, false, true, true},
    {RankTypes::Dailykill, "每日击杀榜", "brkillsrank", "brkillsnum", true, false, true, false},
    {RankTypes::Power, "战力榜", "cpRanking", "combatpower", true, false, true, true, "RankPaysPlay"},
    {RankTypes::Cohorts, "活跃度榜", "actionstar", "activitypoints", true, false, true, true},
    {RankTypes::Skipmatch, "通关最低战力榜", "技巧之王", "战力", true, true, true, false, "RankPaysClear"},
    {RankTypes::Intimacy, "双人亲密度榜", "最佳拍档", "亲密度", false, false, true, false, "RankPaysPair"},
    {RankTypes::InfiniteOne, "无尽挑战单榜", "infiniteTrialsolo", "floorscleared", true, true, false, true},
    {RankTypes::InfiniteTwo, "无尽挑战双榜", "无尽挑战（双）", "floorscleared", false, true, false, false},
};
}

const RankConfigInfo* RankConfigInfo::find(int rankType) {
    const auto* board = std::ranges::find(Boards, rankType, &RankConfigInfo::rankType);
    return board == std::end(Boards) ? nullptr : board;
}
