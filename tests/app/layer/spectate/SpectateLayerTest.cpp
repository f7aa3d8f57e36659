#include "app/layer/spectate/SpectateLayer.h"

#include "app/layer/spectate/DebugSpectateRoom.h"
#include "app/layer/spectate/ObserveLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"

namespace {

record::PlayingPlayerMessage star(int64_t userId, int cups) {
    return {.userId = userId,
            .nickName = fmt::format("Star {}", userId),
            .headImage = "1",
            .cups = cups,
            .weaponId = 10002,
            .roomId = 77,
            .gameType = 4,
            .liveNum = 9};
}

class SpectateList : public ClientTest {
protected:
    SpectateList() {
        panel = scene().addChild(classic::SpectateLayer::Create());
        wait(0.1F);
    }

    void list(std::vector<record::PlayingPlayerMessage> players) {
        deliver(GC_GET_PLAYING_PLAYER{std::move(players)});
        wait(0.1F);
    }

    Weak<Node> panel;
};

TEST_F(SpectateList, ShowsTheBestPlayersFirst) {
    EXPECT_EQ(sent<CG_GET_PLAYING_PLAYER>().size(), 1u);
    list({star(1, 150), star(2, 100), star(3, 300), star(4, 101)});
    const auto left = [&](const char* name) { return find(name)->worldBox().x; };
    EXPECT_LT(left("Star 3"), left("Star 1"));
    EXPECT_LT(left("Star 1"), left("Star 4"));
    EXPECT_FALSE(shown("Star 2"));
    EXPECT_FALSE(shown("暂无观战内容，请刷新重试"));
    list({star(2, 100)});
    EXPECT_TRUE(shown("暂无观战内容，请刷新重试"));
}

TEST_F(SpectateList, LeadsIntoTheChosenMatch) {
    list({star(3, 300)});
    tap("watch");
    const auto checks = sent<CG_CHECK_WATCH_BATTLE>();
    ASSERT_EQ(checks.size(), 1u);
    EXPECT_EQ(checks[0].userId, 3);
    EXPECT_EQ(checks[0].roomId, 77);
    deliver(GC_CHECK_WATCH_BATTLE{"", 77, 3});
    deliver(GC_WATCH_BATTLE_KEY{4000, "127.0.0.1", ""});
    EXPECT_TRUE(link().opened(MessageChannel::Battle).empty()) << "no key, no match";
    deliver(GC_WATCH_BATTLE_KEY{4000, "127.0.0.1", "secret"});
    ASSERT_EQ(link().opened(MessageChannel::Battle).size(), 1u);
    EXPECT_EQ(link().opened(MessageChannel::Battle)[0].key, "secret");
    EXPECT_EQ(GameManager::GetSpectateUserId(), 3);
    EXPECT_EQ(GameManager::GetSpectateName(), "Star 3");
}

TEST_F(SpectateList, ARefusalRefreshesTheList) {
    list({star(3, 300)});
    tap("watch");
    clearSent();
    deliver(GC_CHECK_WATCH_BATTLE{"RoomEnded", 77, 3});
    EXPECT_TRUE(toasted("房间已结束, 请重试"));
    EXPECT_EQ(sent<CG_GET_PLAYING_PLAYER>().size(), 1u);
}

TEST_F(SpectateList, AKeyThatComesAfterThePanelHasGoneOpensNothing) {
    list({star(3, 300)});
    tap("watch");
    deliver(GC_CHECK_WATCH_BATTLE{"", 77, 3});
    tap("close");
    frames();
    EXPECT_FALSE(panel);
    deliver(GC_WATCH_BATTLE_KEY{4000, "127.0.0.1", "secret"});
    EXPECT_TRUE(link().opened(MessageChannel::Battle).empty());
}

TEST_F(SpectateList, WhoIsInATeamCannotWatch) {
    list({star(3, 300)});
    MainViewModule::get().Team().OnReceiveInTeam({.leaderId = 1, .partnerInfos = {{.userId = 1}, {.userId = 2}}});
    tap("watch");
    EXPECT_TRUE(toasted("组队状态下, 无法进行观战"));
    EXPECT_TRUE(sent<CG_CHECK_WATCH_BATTLE>().empty());
}

class SpectateById : public ClientTest {};

TEST_F(SpectateById, TheDevelopersPanelWatchesWhomItFinds) {
    scene().addChild(classic::DebugSpectateRoom::Create());
    tap("userId");
    type("1234");
    tap("Spectate");
    ASSERT_EQ(sent<CG_GET_BATTLE_PLAYER>().size(), 1u);
    EXPECT_EQ(sent<CG_GET_BATTLE_PLAYER>()[0].userId, 1234);
    deliver(GC_GET_BATTLE_PLAYER{star(1234, 5)});
    EXPECT_TRUE(sent<CG_CHECK_WATCH_BATTLE>().empty()) << "no battle server";
    record::PlayingPlayerMessage found = star(1234, 5);
    found.battleIp = "127.0.0.1";
    deliver(GC_GET_BATTLE_PLAYER{found});
    EXPECT_EQ(sent<CG_CHECK_WATCH_BATTLE>().size(), 1u);
    deliver(GC_WATCH_BATTLE_KEY{4000, "127.0.0.1", "secret"});
    EXPECT_EQ(link().opened(MessageChannel::Battle).size(), 1u);
    EXPECT_EQ(GameManager::GetSpectateUserId(), 1234);
}

TEST_F(SpectateById, TheOlderFieldSaysWhyNobodyCanBeWatched) {
    scene().addChild(std::make_shared<classic::ObserveLayer>());
    wait(0.1F);
    tap("observe");
    EXPECT_TRUE(toasted("ID只能是纯数字，不能为空"));
    EXPECT_TRUE(sent<CG_GET_BATTLE_PLAYER>().empty());
    record::PlayingPlayerMessage found = star(0, 5);
    deliver(GC_GET_BATTLE_PLAYER{found});
    EXPECT_TRUE(toasted("用户不存在"));
    found = star(5, 5);
    found.battleIp = "0";
    deliver(GC_GET_BATTLE_PLAYER{found});
    EXPECT_TRUE(toasted("该用户未在战斗状态"));
    EXPECT_TRUE(sent<CG_WATCH_BATTLE>().empty());
    found.battleIp = "127.0.0.1";
    deliver(GC_GET_BATTLE_PLAYER{found});
    ASSERT_EQ(sent<CG_WATCH_BATTLE>().size(), 1u);
    EXPECT_EQ(sent<CG_WATCH_BATTLE>()[0].roomId, 77);
}

} // namespace
