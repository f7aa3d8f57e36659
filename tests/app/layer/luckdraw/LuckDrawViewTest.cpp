#include "app/layer/luckdraw/LuckDrawView.h"

#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/VideoEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/luckdraw/components/LuckDrawItem.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/ClientTest.h"

namespace {

using Ids = std::vector<int>;
constexpr const char* Page = "LuckyTurntableView";
constexpr const char* Spinning = "转盘正在旋转中";
constexpr const char* TimeOut = "网络产生波动，获取奖励失败，请稍后再试";
constexpr int GoldPrize = 101; // 100 gold

class LuckDrawViewTest : public ClientTest {
protected:
    using Wheel = LuckDrawDataManager::Wheel;

    static std::vector<record::TurnTableReward> prizes(const Ids& ids) {
        std::vector<record::TurnTableReward> list;
        for (const int id : ids) list.push_back({id, 1});
        return list;
    }
    static GC_GET_TURNTABLE_INFO dungeonWheel(int draws = 0, int rest = 0) {
        return {.rewardIds = prizes(Board),
                .turnLimit = 12,
                .turnToday = draws,
                .turnCdTime = rest,
                .refreshMax = 5,
                .isFreeRefresh = 1,
                .boxReceive = {{101}, {201}, {301}}};
    }
    static GC_GET_ROTARYTABLE_INFO sportsWheel(int spins = 3) {
        return {.turnLimit = spins,
                .refreshMax = 3,
                .rewardIds = prizes({101, 102, 201, 202, 203, 301, 302, 401, 103, 104})};
    }
    static GC_TURNING_TABLE goldWon(int draws = 1) {
        return {.luckValue = 10 * draws,
                .turnToday = draws,
                .turnCdTime = 600,
                .awardId = GoldPrize,
                .getRewards = {{ItemType::GOLD, ItemType::GOLD, 100}},
                .rewardIds = prizes(Board)};
    }

    void openWheel(Wheel wheel = Wheel::Dungeon) {
        UserInfo::setUserGold(0);
        goTo(Page);
        page().Switch(wheel);
        deliver(dungeonWheel());
        deliver(sportsWheel());
        ASSERT_TRUE(waitUntil([&] { return shown("开始抽奖"); }));
        wait(1);
    }
    LuckDrawView& page() { return *ViewRoute::current().Get<LuckDrawView>(Page); }
    static LuckDrawDataManager& data() { return LuckDrawDataManager::getInstance(); }
    static int64_t gold() { return UserInfo::getUserGold(); }
    // The prize under the pointer.
    std::string restsOn() const {
        const Node* top = nullptr;
        for (const Node* node : nodes()) {
            const auto* item = dynamic_cast<const LuckDrawItem*>(node);
            if (item && (!top || item->toWorld(Vec2{}).y > top->toWorld(Vec2{}).y)) top = item;
        }
        for (const auto& child : top->children()) {
            if (!child->shownText().empty()) return child->shownText();
        }
        return {};
    }
    void closeDialog() {
        ASSERT_EQ(Popup::Count(), 1);
        tap("close");
        wait(0.6f);
    }

    static inline const Ids Board{101, 102, 103, 104, 201, 202, 203, 301, 302, 401};
};

TEST_F(LuckDrawViewTest, ThePointerRestsOnThePrizeWhichIsTripledOnceAndThenTheWheelFreezes) {
    openWheel();
    tap("开始抽奖");
    tapAt(Director::center());
    EXPECT_TRUE(toasted(Spinning));
    wait(1);
    deliver(goldWon());
    deliver(goldWon());
    wait(6.3f);
    EXPECT_EQ(Popup::Count(), 0);
    wait(0.6f);
    EXPECT_EQ(restsOn(), "Gold x100");
    EXPECT_EQ(gold(), 100);
    EXPECT_EQ(UserInfo::getMedicine(), 1);
    EXPECT_FALSE(data().isDrawing);

    wait(0.6f);
    tap("三倍奖励");
    for (int i = 0; i < 2; ++i) {
        deliver(GC_TABLE_REWARD_BY_ADV{.rewardId = GoldPrize, .multiple = 3, .getRewards = {{2, 2, 300}}});
        EXPECT_EQ(gold(), 300);
        EXPECT_EQ(Popup::Count(), 1);
    }
    deliver(GC_TABLE_REWARD_BY_ADV{.errMsg = "NothingToTriple", .rewardId = GoldPrize, .getRewards = {{2, 2, 300}}});
    EXPECT_TRUE(toasted("NothingToTriple"));
    EXPECT_EQ(gold(), 300);
    EXPECT_FALSE(data().IsPlayedOut());
    Popup::PopAll();
    wait(0.5f);
    EXPECT_TRUE(shown("转盘冻结中"));
    EXPECT_TRUE(shown("#draw_eff_ice.png"));
}

TEST_F(LuckDrawViewTest, ALateOrLostResultGivesOnePrizeAndLeavesNoMask) {
    openWheel();
    tap("开始抽奖");
    wait(10.2f);
    EXPECT_TRUE(toasted(TimeOut));
    EXPECT_FALSE(data().isDrawing);
    wait(1);
    tap("开始抽奖");
    deliver(goldWon());
    deliver(GC_TURNING_TABLE{.errMsg = "WheelFrozen"});
    wait(7.5f);
    EXPECT_EQ(gold(), 100);
    EXPECT_EQ(restsOn(), "Gold x100");
    closeDialog();
    tap("close");
    EXPECT_EQ(ViewRoute::current().Get(Page), nullptr);
}

TEST_F(LuckDrawViewTest, APrizeIsCreditedWhateverBecameOfThePage) {
    openWheel();
    tap("开始抽奖");
    deliver(goldWon());
    wait(1);
    ViewRoute::current().GoTo("MainViewDeprecated");
    EXPECT_EQ(gold(), 100);
    EXPECT_FALSE(data().isDrawing);
    deliver(goldWon(2));
    EXPECT_EQ(gold(), 100) << "nobody has asked: the purse will tell";
}

TEST_F(LuckDrawViewTest, ALostResultIsLookedUpAndALateOneBringsNoSecondPotion) {
    openWheel();
    tap("开始抽奖");
    clearSent();
    EventManager::dispatchEvent(ASK_ANEW{});
    ASSERT_EQ(sent<CG_GET_TURNTABLE_INFO>().size(), 1u);
    deliver(dungeonWheel(1));
    EXPECT_EQ(data().drawTimesToday.get(), 1);
    wait(10.5f);
    deliver(goldWon(1));
    EXPECT_EQ(UserInfo::getMedicine(), 0) << "the own card tells it";
}

TEST_F(LuckDrawViewTest, WhatAVideoHasPaidForIsAskedForAgainUnlessTheServerHasBookedIt) {
    openWheel(Wheel::Sports);
    const auto loseLink = [&](int exchanges, int spins) {
        EventManager::dispatchEvent(GameReConnect{});
        GC_GET_TURNTABLE_INFO dungeon = dungeonWheel();
        dungeon.refreshToday = exchanges;
        deliver(dungeon);
        deliver(sportsWheel(spins));
        deliver(GC_USER_INFO{{.userId = UserInfo::getUserId()}});
    };
    EventManager::dispatchEvent(VIDEO_DRAW_CHANGE{});
    loseLink(0, 3);
    EXPECT_EQ(sent<CG_REFRESH_TABLE>().size(), 2u);
    loseLink(1, 3);
    EXPECT_EQ(sent<CG_REFRESH_TABLE>().size(), 2u);

    EventManager::dispatchEvent(VIDEO_LUCK_BATTLE_DRAW{});
    loseLink(1, 3);
    EXPECT_EQ(sent<CG_ROTARYING_TABLE>().size(), 2u);
    loseLink(1, 2);
    EXPECT_EQ(sent<CG_ROTARYING_TABLE>().size(), 2u);
}

TEST_F(LuckDrawViewTest, TheDaysNewPrizesWaitForTheBoardToComeToRest) {
    openWheel(Wheel::Sports);
    tap("开始抽奖");
    deliver(GC_ROTARYING_TABLE{.turnToday = 1, .awardId = 101});
    clearSent();
    EventManager::dispatchEvent(ASK_ANEW{});
    EXPECT_TRUE(sent<CG_GET_ROTARYTABLE_INFO>().empty());
    wait(8);
    EXPECT_EQ(sent<CG_GET_ROTARYTABLE_INFO>().size(), 1u);
}

TEST_F(LuckDrawViewTest, ARefusalEndsTheSpinOfEitherWheel) {
    openWheel(Wheel::Sports);
    tap("开始抽奖");
    EXPECT_TRUE(data().isDrawing);
    deliver(GC_ROTARYING_TABLE{.errMsg = "NoSpinsLeft"});
    EXPECT_TRUE(toasted("NoSpinsLeft"));
    EXPECT_FALSE(data().isDrawing);
    EXPECT_EQ(data().left.get(), 3);
    wait(2);
    tap("dungeonWheel");
    wait(1);
    tap("开始抽奖");
    deliver(GC_TURNING_TABLE{.errMsg = "WheelFrozen"});
    EXPECT_TRUE(toasted("WheelFrozen"));
    wait(2);
    tap("close");
    EXPECT_EQ(ViewRoute::current().Get(Page), nullptr);
}

TEST_F(LuckDrawViewTest, GemsAreGivenInThePlaceOfWhatThePlayerOwns) {
    openWheel(Wheel::Sports);
    UserInfo::setUserGem(5);
    tap("开始抽奖");
    deliver(GC_ROTARYING_TABLE{.turnToday = 1, .awardId = 401, .backgems = 60});
    // The prize follows the wheel that was spun, not the one that is shown.
    page().Switch(Wheel::Dungeon);
    wait(7);
    EXPECT_EQ(UserInfo::getUserGem(), 65);
    EXPECT_EQ(data().left.get(), 2);
    Popup::PopAll();
    page().Switch(Wheel::Sports);
    wait(1);
    tap("开始抽奖");
    deliver(GC_ROTARYING_TABLE{.turnToday = 2, .awardId = 101});
    wait(7);
    EXPECT_EQ(UserInfo::getUserGem(), 65);
    EXPECT_EQ(gold(), 200);
}

TEST_F(LuckDrawViewTest, AMissingListEndsTheWait) {
    goTo(Page);
    deliver(dungeonWheel());
    wait(9);
    EXPECT_TRUE(LoadingSign::isShown());
    wait(2.5f);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(shown("换一批"));
    EXPECT_FALSE(shown("sportsWheel"));
    ViewRoute::current().Cancel(Page);

    goTo(Page);
    deliver(sportsWheel());
    wait(10.5f);
    EXPECT_TRUE(toasted(TimeOut));
    EXPECT_EQ(ViewRoute::current().Get(Page), nullptr);
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(LuckDrawViewTest, TheIceGoesWithTheCooldownButNotAtTheDaysLimit) {
    openWheel();
    const auto& locks = heard<LUCK_LOCK_STATE>();
    for (const int draws : {5, 12}) {
        SCOPED_TRACE(draws);
        deliver(dungeonWheel(draws, 10));
        data().LoadDungeonTurntable();
        page().Switch(Wheel::Sports);
        page().Switch(Wheel::Dungeon);
        EXPECT_TRUE(shown("#draw_eff_ice.png"));
        // The application has slept.
        Clock::advance(30);
        wait(0.3f);
        EXPECT_LE(data().restTime.get(), 0);
        EXPECT_EQ(data().freeDrawTimes.get(), 1);
        wait(1);
        EXPECT_EQ(shown("#draw_eff_ice.png"), draws == 12);
        EXPECT_EQ(shown("开始抽奖"), draws != 12);
    }
    EXPECT_EQ(std::ranges::count(locks, false, &LUCK_LOCK_STATE::lock), 2);
}

TEST_F(LuckDrawViewTest, BoxesOpenAtTheirMarksAndAreClaimedOnce) {
    openWheel();
    deliver(dungeonWheel(6));
    wait(0.5f);
    EXPECT_EQ(data().boxesData[1].unlock.get(), 1);
    EXPECT_EQ(data().boxesData[2].unlock.get(), 0);
    clearSent();
    tap("x900");
    tap("x2500");
    ASSERT_EQ(sent<CG_GET_TABLE_BOX_REWARD>().size(), 1u);
    EXPECT_EQ(sent<CG_GET_TABLE_BOX_REWARD>()[0].index, 1);
    const GC_GET_TABLE_BOX_REWARD gift{.index = 1, .boxReceive = {201, 1}, .getRewards = {{2, 2, 900}}};
    deliver(gift);
    deliver(gift);
    EXPECT_EQ(gold(), 900);
    EXPECT_TRUE(shown("#luck_drawed.png"));
    deliver(GC_GET_TABLE_BOX_REWARD{.errMsg = "BoxClosed", .index = 2});
    EXPECT_EQ(sent<CG_GET_TURNTABLE_INFO>().size(), 1u) << "asks how things stand";
}

TEST_F(LuckDrawViewTest, PrizesAreSpreadByRarityAndOnlyARisenMultiplierKeepsThem) {
    const auto board = [] {
        Ids ids;
        for (const LuckDrawEntry& entry : data().getBoardData()) ids.push_back(entry.id);
        return ids;
    };
    openWheel();
    const Ids spread{401, 203, 302, 301, 202, 201, 101, 102, 103, 104};
    EXPECT_EQ(board(), spread);
    const auto& raised = heard<LUCK_DRAW_MULTI_ITEM>();
    GC_REFRESH_TABLE refreshed{.refreshToday = 1, .rewardIds = prizes(Board)};
    refreshed.rewardIds[3].multiple = 2;
    deliver(refreshed);
    ASSERT_EQ(raised.size(), 1u);
    EXPECT_EQ(raised[0].index, 10);
    EXPECT_TRUE(shown("Gold x500")) << "250 of it before";
    refreshed.rewardIds[3].multiple = 3;
    refreshed.rewardIds[0].packageId = 105;
    deliver(refreshed);
    EXPECT_EQ(raised.size(), 1u) << "another prize has come too";
    EXPECT_EQ(board()[6], 105);
}

} // namespace
