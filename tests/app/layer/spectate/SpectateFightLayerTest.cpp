#include "app/layer/spectate/SpectateFightLayer.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

constexpr int SoloChallenge = 5;

class SpectateDisplay : public ClassicMatchTest {
protected:
    // The player `Enemy` is watched.
    void open(int mode = 3) {
        GameManager::setGameMode(mode);
        GameManager::setRoomId(77);
        GameManager::setSpectateing(true);
        GameManager::SetSpectateUserId(Enemy);
        GameManager::SetSpectateName("Star");
        add(player(Enemy));
        GameManager::setObserveUserId(Enemy);
        GameManager::SpectateUpdate(0);
        scene().scheduleUpdate([](float dt) { GameManager::SpectateUpdate(dt); });
        display = scene().addChild(classic::SpectateFightLayer::Create()).get();
        frames();
    }

    classic::SpectateFightLayer* display = nullptr;
};

TEST_F(SpectateDisplay, ShowsWhatTheWatchedPlayerWears) {
    open();
    deliver(GC_EQUIP_ITEM{.userId = Enemy, .item = {.id = 5045}});
    deliver(GC_EQUIP_ITEM{.userId = Me, .item = {.id = 5052}});
    EXPECT_TRUE(shown("+2"));
    EXPECT_TRUE(shown("#item_h_5.png"));
    EXPECT_FALSE(shown("#item_h_3.png")) << "another player's";
    deliver(GC_SYN_EQUIP{.playerEquips = {{Enemy, {{.id = 5008}}}}});
    EXPECT_TRUE(shown("#item_5008.png"));
    EXPECT_FALSE(shown("+2"));
}

TEST_F(SpectateDisplay, WhoOnlyWatchesLeavesTheRoomAndWhoPlayedSeesTheResult) {
    open();
    const auto& ended = heard<EXIT_OBSERVE>();
    tap("exitObserve");
    ASSERT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
    EXPECT_EQ(sent<CG_LEAVE_ROOM>()[0].roomId, 77);
    EXPECT_TRUE(ended.empty());
    add(player(Me));
    tap("exitObserve");
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
    EXPECT_EQ(ended.size(), 1u);
    EXPECT_FALSE(display->isVisible());
}

TEST_F(SpectateDisplay, AWatchedChallengerMayComeBackForSixSeconds) {
    open(SoloChallenge);
    deliver(GC_KILL_PLAYER{.deadUserId = -5});
    EXPECT_FALSE(shown("respawn"));
    display->_OnReceivePlayerDead({.deadUserId = Enemy});
    EXPECT_TRUE(shown("respawn"));
    wait(3);
    deliver(GC_RESPAWN{});
    frames();
    EXPECT_FALSE(shown("respawn"));
    display->_OnReceivePlayerDead({.deadUserId = Enemy});
    wait(6.5F);
    EXPECT_TRUE(shown("玩家可能已经离开游戏，即将退出观战"));
    EXPECT_TRUE(sent<CG_LEAVE_ROOM>().empty());
    wait(3);
    EXPECT_EQ(sent<CG_LEAVE_ROOM>().size(), 1u);
}

TEST_F(SpectateDisplay, CountsTheEnemiesOfEachWave) {
    open(SoloChallenge);
    EXPECT_FALSE(display->LeftNumber());
    deliver(GC_ADD_ROLE{.groupId = 1, .robotNum = 10});
    deliver(GC_CHANGE_ROBOT_NUM{.groupId = 1, .robotNum = 10, .leftNum = 4});
    EXPECT_TRUE(shown("4"));
    EXPECT_TRUE(shown("#fight_dungeon_p1.png"));
    deliver(GC_ADD_ROLE{.groupId = 1, .robotNum = 10});
    EXPECT_TRUE(shown("4")) << "told again";
    deliver(GC_ADD_ROLE{.groupId = 2, .robotNum = 10});
    EXPECT_TRUE(shown("10")) << "as many as before, but new ones";
    EXPECT_FALSE(shown("#fight_dungeon_p1.png"));
    deliver(GC_ROBOT_CD{.group = 3, .cutDown = 5});
    wait(4.5F);
    EXPECT_TRUE(shown("#fight_dungeon_cd.png"));
    wait(1);
    EXPECT_FALSE(shown("#fight_dungeon_cd.png"));
}

} // namespace
