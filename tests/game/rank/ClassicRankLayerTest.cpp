#include "app/layer/rank/RankLayer.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "tests/game/hub/HubTest.h"

namespace {

class ClassicRankLayerTest : public HubTest {
protected:
    ClassicRankLayerTest() { enterLobby(); }

    void deliverPage(int rows, bool isEnd) {
        const CG_RANK_LIST asked = sent<CG_RANK_LIST>().back();
        GC_RANK_LIST page{.rankModel = asked.rankModel, .rankType = asked.rankType};
        for (int rank = asked.startRow + 1; rank <= asked.startRow + rows; ++rank)
            page.ranks.push_back({60010010003, rank, {{rank, fmt::format("No{}", rank)}}});
        page.playerRank = {0, -1, {}};
        page.startRow = asked.startRow;
        page.isEnd = isEnd;
        deliver(page);
        frames(2);
    }
};

TEST_F(ClassicRankLayerTest, FurtherRowsComeAtTheEndOfTheListAndEachBoardIsAskedForOnce) {
    goTo(classic::RankLayer::RouteKey);
    EXPECT_EQ(sent<CG_RANK_LIST>().back().endRow, 19);
    deliverPage(20, false);
    for (Node* node : nodes()) {
        if (auto* list = dynamic_cast<ListView*>(node); list && list->isVisibleAll()) list->jumpToBottom();
    }
    frames(2);
    ASSERT_EQ(sent<CG_RANK_LIST>().size(), 2u);
    EXPECT_EQ(sent<CG_RANK_LIST>().back().startRow, 20);
    EXPECT_EQ(sent<CG_RANK_LIST>().back().endRow, 39);
    deliverPage(3, true);
    EXPECT_TRUE(shown("No20")) << "the rows in view stay there";
    tap("duo");
    deliverPage(0, true);
    EXPECT_TRUE(shown("NoStats"));
    EXPECT_FALSE(shown("Unranked")) << "pairs have no own entry";
    tap("solo");
    tap("duo");
    EXPECT_EQ(sent<CG_RANK_LIST>().size(), 3u);
    EXPECT_TRUE(shown("NoStats"));
}

TEST_F(ClassicRankLayerTest, AServerWithoutBoardsIsNotAskedForEver) {
    goTo(classic::RankLayer::RouteKey);
    const auto waitAMinute = [this] {
        for (int i = 0; i < 60; ++i) {
            deliver(GC_HEARTBEAT_TCP{});
            wait(1);
        }
        return std::pair(sent<CG_RANK_LIST>().size(), sent<CG_GET_USER_PACKAGE>().size());
    };
    const auto asked = waitAMinute();
    EXPECT_GT(asked.first, 1u);
    EXPECT_EQ(waitAMinute(), asked);
}

TEST_F(ClassicRankLayerTest, ARecordNamesDungeonAndRoom) {
    EXPECT_EQ(classic::RankLayer::getRankInfoByCount(0), "No record yet");
    EXPECT_EQ(classic::RankLayer::getRankInfoByCount(60010010025), "Whispering Woods room 25");
    EXPECT_EQ(classic::RankLayer::getRankInfoByCount(25), "Wave 25");
}

} // namespace
