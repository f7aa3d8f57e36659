#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "game/tables/RankDefined.h"
#include "server/rules/Boards.h"
#include "server/rules/Regulars.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class BoardRules : public RulesTest {
protected:
    GC_RANK_LIST page(Caller& caller, int rankType, int startRow = 0, int raidsId = 0) {
        const RankConfigInfo* board = RankConfigInfo::find(rankType);
        return ask<GC_RANK_LIST>(caller,
                                 CG_RANK_LIST{board->isSingle ? 1 : 2, rankType, raidsId, startRow, startRow + 11});
    }
    void endBattle(Caller& caller, int rank, int kills, int64_t partner = -1) {
        GC_PVP_GAME_OVER result{.rank = rank};
        result.players = {{.userId = caller.userId(), .kills = kills}, {.userId = partner}};
        scoreBattle(playerOf(caller), result);
    }
    void endDungeon(Caller& caller, int raidsId, int floors, bool won) {
        scoreDungeon(playerOf(caller), {.raidsId = raidsId, .rank = won ? 1 : 2, .players = {{caller.userId()}}},
                     floors);
    }
};

TEST_F(BoardRules, EveryOpenBoardIsFullOfPlayersInOrder) {
    Caller& caller = visitor("phone");
    const auto boards = ask<GC_GET_RANK_OPEN_LIST>(caller, CG_GET_RANK_OPEN_LIST{}).rankOpenArr;
    EXPECT_EQ(boards.size(), 8u);
    for (const record::RankOpen& board : boards) {
        SCOPED_TRACE(board.rankType);
        const RankConfigInfo& info = *RankConfigInfo::find(board.rankType);
        EXPECT_EQ(board.raidsIds.size(), info.haveLevel ? 10u : 0u);
        const int raidsId = info.haveLevel ? board.raidsIds.back() : 0;
        std::vector<record::RankInfo> rows;
        for (GC_RANK_LIST next; !next.isEnd; rows.insert(rows.end(), next.ranks.begin(), next.ranks.end()))
            next = page(caller, board.rankType, static_cast<int>(rows.size()), raidsId);
        ASSERT_GT(rows.size(), 12u);
        for (size_t i = 0; i < rows.size(); ++i) {
            EXPECT_EQ(rows[i].rank, static_cast<int64_t>(i) + 1);
            EXPECT_EQ(rows[i].users.size(), info.isSingle ? 1u : 2u);
            EXPECT_FALSE(rows[i].users.back().nickName.empty());
            const auto card = ask<GC_USER_INFO>(caller, CG_GET_USER_INFO{rows[i].users.back().userId});
            EXPECT_EQ(card.user.nickName, rows[i].users.back().nickName);
            EXPECT_TRUE(board.rankType != RankTypes::Power || card.user.force == rows[i].count);
            const int64_t better = rows[i ? i - 1 : 0].count;
            EXPECT_TRUE(board.rankType == RankTypes::Skipmatch ? better <= rows[i].count : better >= rows[i].count);
        }
        EXPECT_EQ(page(caller, board.rankType, 0, raidsId).resetTime > 0, info.haveTime);
    }
}

TEST_F(BoardRules, WhatNeverBeginsAnewIsTheSameOnEveryDay) {
    Caller& caller = visitor("phone");
    for (const int rankType : {RankTypes::Power, RankTypes::Intimacy, RankTypes::InfiniteOne}) {
        const int raidsId = rankType == RankTypes::InfiniteOne ? 6001003 : 0;
        const auto best = [&] { return page(caller, rankType, 0, raidsId).ranks.at(0).count; };
        const int64_t before = best();
        for (int i = 0; i < 4; ++i) {
            world().rules.boardDay *= 0.99f; // some 200 days later
            EXPECT_EQ(best(), before) << rankType;
        }
    }
}

TEST_F(BoardRules, MatchesMoveTheOwnPlaceUntilTheDayIsOver) {
    Caller& caller = visitor("phone");
    EXPECT_EQ(page(caller, RankTypes::DailyBattleVictory).playerRank.rank, -1);
    endBattle(caller, 1, 3);
    const int64_t first = page(caller, RankTypes::DailyBattleVictory).playerRank.rank;
    EXPECT_GT(first, 0);
    for (int i = 0; i < 12; ++i) endBattle(caller, 1, 0);
    endBattle(caller, 2, 2);
    const record::RankInfo own = page(caller, RankTypes::DailyBattleVictory).playerRank;
    EXPECT_EQ(own.count, 13);
    EXPECT_LT(own.rank, first);
    EXPECT_EQ(page(caller, RankTypes::Dailykill).playerRank.count, 5);
    restartServer();
    Caller& again = visitor("phone");
    EXPECT_EQ(page(again, RankTypes::DailyBattleVictory).playerRank.count, 13);
    world().rules.boardDay /= 2;
    EXPECT_EQ(page(again, RankTypes::DailyBattleVictory).playerRank.rank, -1);
}

TEST_F(BoardRules, DungeonsKeepTheBestOfEachRun) {
    Caller& caller = visitor("phone");
    const auto own = [&](int rankType) { return page(caller, rankType, 0, 6001002).playerRank; };
    endDungeon(caller, 6001002, 3, false);
    EXPECT_EQ(own(RankTypes::Skipmatch).rank, -1) << "only who clears a dungeon";
    for (const auto& [force, floors] : {std::pair{900, 8}, {500, 8}, {700, 8}, {100, 5}}) {
        playerOf(caller).account.info.force = force;
        endDungeon(caller, 6001002, floors, floors == 8);
    }
    EXPECT_EQ(own(RankTypes::Skipmatch).count, 500);
    EXPECT_EQ(own(RankTypes::InfiniteOne).count, 8);
    EXPECT_EQ(page(caller, RankTypes::InfiniteOne, 0, 6001001).playerRank.rank, -1);
}

TEST_F(BoardRules, TheOlderLobbyRanksTheWavesOfItsChallenge) {
    constexpr int Solo = 1, Duo = 2, ComputersHelper = 999;
    Caller& caller = visitor("phone");
    const int64_t friendly = visitor("tablet").userId();
    const auto board = [&](int model) {
        return ask<GC_RANK_LIST>(caller, CG_RANK_LIST{model, ClassicChallenge, 0, 0, 19});
    };
    endDungeon(caller, 6001002, 8, true);
    scoreSiege(playerOf(caller), ComputersHelper, 9);
    for (const int model : {Solo, Duo}) EXPECT_EQ(board(model).playerRank.rank, -1);
    for (const int wave : {3, 10, 4}) scoreSiege(playerOf(caller), 0, wave);
    scoreSiege(playerOf(caller), friendly, 5);
    const GC_RANK_LIST solo = board(Solo);
    EXPECT_EQ(std::pair(solo.playerRank.rank, solo.playerRank.count), std::pair(int64_t{1}, int64_t{10}));
    EXPECT_EQ(solo.ranks.size(), 20u);
    EXPECT_EQ(board(Duo).playerRank.count, 5);
}

TEST_F(BoardRules, ADungeonThatAnOlderVersionRankedThisWeekHidesNoWave) {
    const auto own = [&] {
        return ask<GC_RANK_LIST>(visitor("phone"), CG_RANK_LIST{1, ClassicChallenge, 0, 0, 19}).playerRank;
    };
    scoreSiege(playerOf(visitor("phone")), 0, 1);
    playerOf(visitor("phone")).account.boards.scores.at(0).count = 60010020008;
    restartServer();
    EXPECT_EQ(own().rank, -1);
    scoreSiege(playerOf(visitor("phone")), 0, 3);
    EXPECT_EQ(own().count, 3);
}

TEST_F(BoardRules, APairStandsOnTheBoardOnce) {
    Caller& caller = visitor("phone");
    Caller& friendly = visitor("tablet");
    for (int i = 0; i < 200; ++i) {
        endBattle(caller, 5, 0, friendly.userId());
        endBattle(friendly, 5, 0, caller.userId());
    }
    const GC_RANK_LIST top = page(caller, RankTypes::Intimacy);
    EXPECT_EQ(top.playerRank.rank, 1);
    EXPECT_EQ(top.playerRank.users.size(), 2u);
    EXPECT_EQ(top.ranks[0].count, 2000);
    EXPECT_LT(top.ranks[1].count, 2000);
}

TEST_F(BoardRules, AVillagerWhoHasPlayedAlongStandsThereOnce) {
    Caller& villager = visitor(std::string(BotDevice) + StrollerNames[0]);
    ASSERT_EQ(villager.userId(), FirstRegularId);
    for (int i = 0; i < 30; ++i) endBattle(villager, 1, 5);
    Caller& caller = visitor("phone");
    for (const int rankType : {RankTypes::DailyBattleVictory, RankTypes::Dailykill, RankTypes::Cohorts}) {
        const auto everybody = ask<GC_RANK_LIST>(caller, CG_RANK_LIST{1, rankType, 0, 0, 99}).ranks;
        EXPECT_EQ(
            std::ranges::count_if(everybody, [](const auto& row) { return row.users.at(0).userId == FirstRegularId; }),
            1)
            << rankType;
    }
}

TEST_F(BoardRules, ThePlacesOfADayAreRewardedOnceAndByMail) {
    const auto rewards = [&] {
        std::vector<record::Mail> mails = playerOf(visitor("phone")).account.mails;
        std::erase_if(mails, [](const record::Mail& mail) { return !mail.content.starts_with("RankMail|brWins|"); });
        return mails;
    };
    Caller& caller = visitor("phone");
    for (int i = 0; i < 30; ++i) endBattle(caller, 1, 0);
    EXPECT_EQ(rewards().size(), 0u) << "the day goes on";
    Clock::advance(world().rules.boardDay);
    const std::vector<record::Mail> mails = rewards();
    ASSERT_EQ(mails.size(), 1u);
    EXPECT_EQ(mails[0].content, "RankMail|brWins|1");
    EXPECT_EQ(mails[0].items.size(), 3u);
    EXPECT_EQ(rewards().size(), 1u);
    Clock::advance(world().rules.boardDay);
    EXPECT_EQ(rewards().size(), 1u) << "nothing was played";
}

TEST_F(BoardRules, ABoardThatNeverBeginsAnewPaysWhoHasPlayedForIt) {
    constexpr int Forest = 6001001;
    const auto mailsAfter = [&](const std::function<void()>& play) {
        play();
        Clock::advance(world().rules.boardDay);
        std::vector<std::string> boards;
        for (const record::Mail& mail : playerOf(visitor("phone")).account.mails) {
            if (mail.content.starts_with("RankMail|"))
                boards.push_back(mail.content.substr(9, mail.content.rfind('|') - 9));
        }
        playerOf(visitor("phone")).account.mails.clear();
        return std::set(boards.begin(), boards.end());
    };
    const char* skill = RankConfigInfo::find(RankTypes::Skipmatch)->name;
    const auto clear = [&] {
        Caller& caller = visitor("phone");
        playerOf(caller).account.info.force = 1; // this board ranks the lowest power first
        endDungeon(caller, Forest, 8, true);
    };
    EXPECT_TRUE(mailsAfter(clear).contains(skill));
    EXPECT_TRUE(mailsAfter([] {}).empty()) << "nothing for an old win";
    EXPECT_FALSE(mailsAfter([&] { endBattle(visitor("phone"), 5, 0); }).contains(skill));
    EXPECT_EQ(page(visitor("phone"), RankTypes::Skipmatch, 0, Forest).playerRank.rank, 1) << "the place stays";
    EXPECT_TRUE(mailsAfter(clear).contains(skill));
}

TEST_F(BoardRules, WhatDoesNotExistIsAnEmptyBoard) {
    Caller& caller = visitor("phone");
    const CG_RANK_LIST wrong[] = {{1, 3, 0, 0, 11},        {2, 1, 0, 0, 11},  {1, 11, 0, 0, 11},
                                  {1, 13, 6001000, 0, 11}, {1, 1, 0, 90, 99}, {1, 1, 0, 11, 0}};
    for (const CG_RANK_LIST& request : wrong) {
        SCOPED_TRACE(fmt::format("{} {} {}", request.rankModel, request.rankType, request.startRow));
        const auto reply = ask<GC_RANK_LIST>(caller, request);
        EXPECT_TRUE(reply.ranks.empty());
        EXPECT_EQ(reply.playerRank.rank, -1);
    }
    EXPECT_EQ(ask<GC_GET_REWARD>(caller, CG_GET_RANK_REWARD{1, 1}).success, 0);
}

} // namespace
