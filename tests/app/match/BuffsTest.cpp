#include "app/events/ClassicPlayerEvents.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "engine/skeleton/Skeleton.h"
#include "game/Enums.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class BuffsTest : public ClassicMatchTest {
protected:
    static constexpr int ShowEffect = 200, ShowBoth = 300;

    static void begin(int64_t userId, int buffId, int type, int order, int effectId = ShowBoth + 1) {
        GC_CREATE_BUFF message{.userId = userId,
                               .buffId = buffId,
                               .buffType = static_cast<int8_t>(type),
                               .effectId = static_cast<int16_t>(effectId)};
        message.orderId = order;
        EventManager::dispatchEvent(message);
    }
    static void end(int64_t userId, int buffId, int type, int order) {
        GC_REMOVE_BUFF message{
            .userId = userId, .buffId = buffId, .buffType = static_cast<int8_t>(type), .effectId = 301};
        message.orderId = order;
        EventManager::dispatchEvent(message);
    }
};

TEST_F(BuffsTest, OnlyAnOlderWordAboutTheSamePlayerIsDropped) {
    const Player& me = add(player(Me));
    const Player& enemy = add(player(Enemy));
    begin(Enemy, 1, BuffType::noMove, 7);
    begin(Me, 1, BuffType::noMove, 5);
    EXPECT_TRUE(enemy.Effects().IsNoMove());
    EXPECT_TRUE(me.Effects().IsNoMove());
    end(Me, 1, BuffType::noMove, 9);
    begin(Me, 1, BuffType::noMove, 8);
    EXPECT_FALSE(me.Effects().IsNoMove());
    EXPECT_TRUE(enemy.Effects().IsNoMove());
}

TEST_F(BuffsTest, TheStripShowsTheFollowedPlayersBuffsOnly) {
    add(player(Me));
    add(player(Enemy));
    const auto& added = heard<ADD_BUFF_ICON>();
    const auto& removed = heard<REMOVE_BUFF_ICON>();
    begin(Me, 1, BuffType::shield, 1);
    begin(Me, 2, BuffType::speed, 2, ShowEffect + 1);
    begin(Enemy, 1, BuffType::shield, 3);
    ASSERT_EQ(added.size(), 1u);
    EXPECT_EQ(added[0].iconId, "23_301");
    end(Enemy, 1, BuffType::shield, 4);
    EXPECT_TRUE(removed.empty());
    end(Me, 1, BuffType::shield, 5);
    EXPECT_EQ(removed.size(), 1u);
}

TEST_F(BuffsTest, WhoDiesIsFreeOfEverythingWhenHeComesBack) {
    Player& me = add(player(Me));
    int order = 0;
    for (const int type : {BuffType::noMove, BuffType::frozen, BuffType::noAutoAim, BuffType::reverse,
                           BuffType::disappear, BuffType::cosplay}) {
        begin(Me, 100 + type, type, ++order);
    }
    begin(Me, 106, BuffType::speed, ++order, ShowEffect + 3);
    EXPECT_EQ(me.Body().skin(), "fat");
    EXPECT_TRUE(me.Effects().IsFrozen());
    GameManager::playerDead(Me);
    end(Me, 100 + BuffType::noMove, BuffType::noMove, ++order);
    EXPECT_FALSE(me.Effects().hasBuff(100 + BuffType::noMove));

    me.Respawn(player(Me), 0);
    wait(1); // by now the smoke that would have hidden him is gone
    const auto& effects = me.Effects();
    EXPECT_FALSE(effects.IsNoMove() || effects.IsFrozen() || effects.IsNoAutoAim() || effects.IsReverse());
    EXPECT_FALSE(effects.IsDisappear() || effects.IsCosplay());
    EXPECT_EQ(me.Body().skin(), "normal");
    EXPECT_TRUE(me.Body().isVisible());
}

TEST_F(BuffsTest, NoBadgeGivesAwayWhoIsDisguised) {
    constexpr int Helmet = 5011, Vest = 5014;
    Player& enemy = add(player(Enemy));
    const auto pickUp = [&](int id) { enemy.Gear().equipItem({.id = id, .number = 1, .level = 2}, true); };
    const auto hasBadge = [&] {
        frames(2);
        return shown("#level_bg.png");
    };
    pickUp(Helmet);
    EXPECT_TRUE(hasBadge());
    begin(Enemy, 1, BuffType::cosplay, 1);
    EXPECT_FALSE(hasBadge());
    pickUp(Vest);
    EXPECT_FALSE(hasBadge());
    end(Enemy, 1, BuffType::cosplay, 2);
    EXPECT_TRUE(hasBadge());
}

TEST_F(BuffsTest, ATimedBuffEndsAlsoWithoutTheServersWord) {
    const Player& me = add(player(Me));
    const auto& icons = heard<REMOVE_BUFF_ICON>();
    const auto hold = [](int order) {
        GC_CREATE_BUFF message{.userId = Me, .buffId = 1, .buffType = BuffType::noMove, .effectId = ShowBoth + 1};
        message.keepTime = 2000;
        message.orderId = order;
        EventManager::dispatchEvent(message);
    };
    begin(Me, 2, BuffType::reverse, 1); // lasts until it is taken away
    hold(2);
    wait(1.5F);
    hold(3);
    wait(1.5F);
    EXPECT_TRUE(me.Effects().IsNoMove());
    wait(1);
    EXPECT_FALSE(me.Effects().IsNoMove());
    EXPECT_TRUE(me.Effects().IsReverse());
    EXPECT_EQ(icons.size(), 1u);
}

TEST_F(BuffsTest, ProtectionAfterARevivalEndsByItself) {
    const Player& me = add(player(Me));
    me.Effects().AddGodBuff(2000);
    wait(1);
    me.Effects().AddGodBuff(2000); // doesn't prolong the first one
    EXPECT_TRUE(me.Effects().IsGod());
    wait(1.1F);
    EXPECT_FALSE(me.Effects().IsGod());
}

} // namespace
