#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/text/Label.h"
#include "game/ClientConfig.h"
#include "game/rank/RankCellOne.h"
#include "game/rank/RankCellTwo.h"
#include "game/rank/data/RankLayerData.h"
#include "game/ui/Popup.h"
#include "tests/game/hub/HubTest.h"

namespace {

using Rows = std::pair<int, int>;

class RankLayerTest : public HubTest {
protected:
    RankLayerTest() { enterLobby(); }

    void openWith(std::vector<int> boards) {
        goTo("RankLayer");
        deliver(openList(boards));
    }
    static GC_GET_RANK_OPEN_LIST openList(const std::vector<int>& boards) {
        GC_GET_RANK_OPEN_LIST list;
        for (const int board : boards) {
            list.rankOpenArr.push_back({.rankType = board});
            if (RankLayerDataManager::IsSkipmatch(board)) list.rankOpenArr.back().raidsIds = {6001001, 6001002};
        }
        return list;
    }
    // Answers the latest request.
    void deliverPage(int rows = 12, int resetTime = 0, bool isEnd = false) {
        const CG_RANK_LIST asked = sent<CG_RANK_LIST>().back();
        GC_RANK_LIST page{.rankModel = asked.rankModel,
                          .rankType = asked.rankType,
                          .raidsId = asked.raidsId,
                          .resetTime = resetTime,
                          .rewardGroup = 1};
        for (int rank = asked.startRow + 1; rank <= asked.startRow + rows; ++rank) {
            record::RankInfo& info = page.ranks.emplace_back(record::RankInfo{1000 - rank, rank});
            for (int user = 0; user < asked.rankModel; ++user)
                info.users.push_back({rank * 10 + user, fmt::format("No{}{}", rank, user ? "b" : "")});
        }
        page.playerRank = {0, -1, {{Me, "Wren"}}};
        page.startRow = asked.startRow;
        page.endRow = asked.endRow;
        page.isEnd = isEnd;
        deliver(page);
        frames(2);
    }
    Rows asked() const {
        const CG_RANK_LIST request = sent<CG_RANK_LIST>().back();
        return {request.startRow, request.endRow};
    }
    // Waits until the page gives the question up, while the link stays alive.
    void waitInVain() {
        for (int second = 0; second <= 10; ++second) {
            wait(1);
            deliver(GC_HEARTBEAT_TCP{});
        }
    }
    size_t questions() const { return sent<CG_RANK_LIST>().size(); }
    void dragRowsUp(std::string_view from) { drag(find(from)->worldBox().center(), {700, 700}, 0.1f); }
};

TEST_F(RankLayerTest, ATabForEachOpenBoardInTheirOrderAndTheFirstIsShown) {
    openWith({9, 1, 13, 99});
    EXPECT_FALSE(shown("cpRanking"));
    EXPECT_EQ(sent<CG_RANK_LIST>().back().rankType, 9);
    deliverPage();
    EXPECT_GT(find("cpRanking")->worldBox().y, find("infiniteTrialsolo")->worldBox().y);
    EXPECT_TRUE(shown("No1"));
    EXPECT_TRUE(shown("unranked"));
    EXPECT_FALSE(shown("NoStats"));
    tap("brWins");
    deliverPage(0);
    EXPECT_TRUE(shown("NoStats"));
    tap("close");
    EXPECT_FALSE(shown("leaderboard"));
}

TEST_F(RankLayerTest, ReopenedUnderALateAnswerItHasNoTabTwice) {
    goTo("RankLayer");
    waitInVain();
    tap("close");
    openWith({9, 1});
    deliver(openList({9, 1}));
    EXPECT_EQ(questions(), 1u);
    deliverPage();
    EXPECT_EQ(findAll("brWins").size(), 1u);
}

TEST_F(RankLayerTest, PairsAreDraggedByTheirRowsToTheNextPage) {
    openWith({12});
    deliverPage();
    for (int i = 0; i < 4 && asked() == Rows{0, 11}; ++i) {
        drag({700, 220}, {700, 500}, 0.1f);
        wait(0.8f);
    }
    EXPECT_EQ(asked(), (Rows{12, 23}));
    EXPECT_EQ(Popup::Count(), 0) << "a drag is no tap";
    EXPECT_TRUE(shown("No12"));
    deliverPage(5, 0, true);
    wait(0.5f);
    EXPECT_TRUE(shown("No12")) << "the rows in view stay there";
    EXPECT_TRUE(shown("No13"));
    drag({700, 220}, {700, 600}, 0.1f);
    wait(1);
    EXPECT_EQ(questions(), 2u) << "the board has ended";
}

TEST_F(RankLayerTest, ANewPageLeavesAPlayerWhoHasTurnedBackAtTheTop) {
    openWith({12});
    deliverPage();
    for (const float steps : {-20.f, 20.f}) {
        Input::wheelTurned({700, 300}, steps);
        wait(0.17f);
    }
    wait(0.2f);
    ASSERT_EQ(asked().first, 12);
    deliverPage();
    wait(1);
    EXPECT_TRUE(shown("No1"));
}

TEST_F(RankLayerTest, AnotherBoardOrLevelOpensAtItsFirstPlace) {
    openWith({12, 9, 11});
    deliverPage();
    const auto dragDown = [&](float time) {
        drag({700, 220}, {700, 640}, 0.1f);
        wait(time);
    };
    dragDown(0.1f);
    tap("cpRanking");
    deliverPage();
    wait(1);
    EXPECT_EQ(asked(), (Rows{0, 11})) << "the drag asked for a page of the former board";
    EXPECT_TRUE(shown("No1"));
    tap("技巧之王");
    deliverPage(12, 0, true);
    dragDown(2);
    EXPECT_FALSE(shown("No1"));
    tap("raids6001002");
    deliverPage(12, 0, true);
    EXPECT_TRUE(shown("No1"));
}

TEST_F(RankLayerTest, ATapOpensTheCardOfAnotherPlayer) {
    struct Case {
        int board;
        const char* row;
        Vec2 travel;
        int dialogs;
    };
    const Case cases[] = {{9, "No2", {0, 0}, 1},   {9, "No2", {0, 10}, 1},   {9, "No2", {0, 11}, 0},
                          {9, "No2", {200, 0}, 1}, {12, "No2", {0, -10}, 1}, {12, "No2b", {0, -11}, 0}};
    for (const auto& [board, row, travel, dialogs] : cases) {
        SCOPED_TRACE(fmt::format("{} {},{}", row, travel.x, travel.y));
        openWith({board});
        deliverPage();
        const Vec2 at = find(row)->worldBox().center();
        drag(at, at + travel);
        EXPECT_EQ(Popup::Count(), dialogs);
        deliver(GC_USER_INFO{});
        Popup::PopAll();
        goTo("MainViewDeprecated");
    }
}

TEST_F(RankLayerTest, ALevelIsChosenOnceAndForgottenAtTheEndOfTheCountdown) {
    openWith({11});
    deliverPage(12, 5);
    const std::string second = "raids6001002";
    tap(second);
    EXPECT_EQ(sent<CG_RANK_LIST>().back().raidsId, 6001002);
    deliverPage(12, 5);
    tap(second);
    EXPECT_EQ(questions(), 2u) << "the current one can't be chosen";
    EXPECT_TRUE(waitUntil([&] { return questions() == 3; }, 8));
    EXPECT_EQ(sent<CG_RANK_LIST>().back().raidsId, 6001001);
    deliverPage(12, 50);
    tap("raids6001001");
    EXPECT_EQ(questions(), 3u) << "the strip marks what is shown";
    tap(second);
    EXPECT_EQ(questions(), 4u);
}

TEST_F(RankLayerTest, ACountdownThatEndsUnderAPageRequestRefreshesTheBoardAfterIt) {
    openWith({9});
    deliverPage(12, 3);
    RankLayerDataManager::getInstance().GetListMsg(1);
    wait(5);
    EXPECT_EQ(asked(), (Rows{12, 23}));
    deliverPage();
    EXPECT_EQ(asked(), (Rows{0, 11}));
    deliverPage(12, 3000);
    EXPECT_EQ(RankLayerDataManager::getInstance().DataArray().length(), 12);
    EXPECT_EQ(questions(), 3u);
}

TEST_F(RankLayerTest, WithoutAnAnswerTheFormerBoardStaysAndNoPageIsSkipped) {
    openWith({9, 1});
    deliverPage();
    RankLayerDataManager& data = RankLayerDataManager::getInstance();
    data.GetListMsg(1);
    waitInVain();
    data.GetListMsg(1);
    EXPECT_EQ(asked(), (Rows{12, 23}));
    deliverPage();
    deliverPage();
    EXPECT_EQ(data.DataArray().length(), 24) << "the first answer was only late";
    tap("brWins");
    waitInVain();
    EXPECT_EQ(data.RankType(), 9);
    EXPECT_TRUE(shown("No1"));
    tap("brWins");
    EXPECT_EQ(asked(), (Rows{0, 11}));
}

TEST_F(RankLayerTest, AFirstPageThatNeverCameIsAskedForAgainWhileTheScreenStaysFree) {
    openWith({9});
    waitInVain();
    wait(0.1f);
    EXPECT_EQ(questions(), 2u);
    EXPECT_FALSE(LoadingSign::isShown());
    EventManager::dispatchEvent(GameReConnect{});
    EXPECT_EQ(questions(), 3u);
    deliverPage();
    EXPECT_TRUE(shown("No1"));
}

TEST_F(RankLayerTest, ABoardThatIsNotRenewedAtTheEndOfItsCountdownIsAskedForAgainWhileTheScreenStaysFree) {
    openWith({9, 1});
    deliverPage(12, 2);
    ASSERT_TRUE(waitUntil([&] { return questions() == 2; }, 5));
    waitInVain();
    wait(0.1f);
    EXPECT_EQ(questions(), 3u);
    EXPECT_FALSE(LoadingSign::isShown());
    waitInVain();
    wait(2);
    EXPECT_FALSE(LoadingSign::isShown());
    tap("brWins");
    EXPECT_EQ(sent<CG_RANK_LIST>().back().rankType, 1) << "another board can be chosen";
}

TEST_F(RankLayerTest, TheRestOfTheTimeIsShownInItsLargestUnits) {
    openWith({9});
    const std::pair<int, const char*> cases[] = {
        {2 * 86400 + 5 * 3600, "2d05h"}, {86399, "23:59:59"}, {59, "00:00:59"}, {0, "00:00:00"}};
    for (const auto& [seconds, text] : cases) {
        deliverPage(12, seconds);
        EXPECT_EQ(find("restTime")->shownText(), text);
        RankLayerDataManager::getInstance().GetListMsg(1);
    }
}

TEST_F(RankLayerTest, APlaceEarnsWhatItsBandSays) {
    openWith({1});
    deliverPage();
    const RankLayerDataManager& data = RankLayerDataManager::getInstance();
    EXPECT_EQ(data.AwardOf(-1).size(), 0u);
    EXPECT_EQ(data.AwardOf(1).size(), 3u);
    EXPECT_EQ(data.AwardOf(2).front().amount, data.AwardOf(3).front().amount);
    EXPECT_NE(data.AwardOf(3).front().amount, data.AwardOf(4).front().amount);
    EXPECT_EQ(data.AwardOf(31).size(), 0u);
    G_ClientConfig::values().AndroidChannel = "vivo";
    EXPECT_EQ(data.AwardOf(1).size(), 0u);

    const auto titles = RankLayerDataManager::gettitleData(1);
    ASSERT_EQ(titles.size(), 4u);
    EXPECT_EQ(titles[0].text, "1");
    EXPECT_EQ(titles[1].text, "2-3");
    EXPECT_EQ(titles[2].num, 10);
}

TEST_F(RankLayerTest, TellsWhichOpenBoardsAreNew) {
    EXPECT_FALSE(RankLayerDataManager::ChecklockRankInfo({}));
    EXPECT_TRUE(RankLayerDataManager::ChecklockRankInfo(openList({1, 11})));
    openWith({1, 11});
    EXPECT_FALSE(RankLayerDataManager::ChecklockRankInfo(openList({11, 1})));
    EXPECT_TRUE(RankLayerDataManager::ChecklockRankInfo(openList({1, 11, 10})));
    GC_GET_RANK_OPEN_LIST list = openList({1, 11});
    list.rankOpenArr.back().raidsIds.push_back(6001003);
    EXPECT_TRUE(RankLayerDataManager::ChecklockRankInfo(list));
}

} // namespace
