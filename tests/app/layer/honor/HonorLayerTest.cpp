#include "app/events/ShopEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

using HonorDefine::ItemState;

class HonorLayerTest : public ClientTest {
protected:
    HonorLayerTest() {
        UserInfo::setUserGold(100);
        UserInfo::setUserGem(5);
    }
    static HonorItemList& road() { return HonorItemListInstance(); }
    static ItemState state(int index) { return road().List().at(index)->State(); }
    // The first rewards are at 5, 20, 35 and 60 cups.
    static GC_CUPS_INFO info(int cups) {
        GC_CUPS_INFO info{cups, cups};
        for (const auto& item : road().List()) info.tasks.push_back({item->Cups(), item->Cups() <= cups ? 3 : 1});
        return info;
    }
    void openAt(int cups) {
        deliver(info(cups));
        road().Open();
        wait(0.6f);
        clearSent();
    }
    static GC_RECEIVE_CUPS_REWARD paid(int cups, int itemType, int id) {
        return {.success = 1,
                .cups = cups,
                .currentGold = 300,
                .currentGems = 20,
                .rewards = {{.id = id, .itemType = itemType, .count = 1}}};
    }
};

TEST_F(HonorLayerTest, ReachedRewardsAreClaimedOneAfterTheOther) {
    const auto& prizes = heard<HONOR_UPDATE_PRIZE_STATE>();
    openAt(20);
    EXPECT_EQ(state(1), ItemState::CompleteWait);
    EXPECT_EQ(state(2), ItemState::Complete);
    tap("reward2");
    EXPECT_TRUE(sent<CG_RECEIVE_CUPS_REWARD>().empty()) << "its turn comes later";
    tap("reward1");
    tap("reward1");
    ASSERT_EQ(sent<CG_RECEIVE_CUPS_REWARD>().size(), 1u);
    deliver(paid(5, ItemType::WEAPON, 10002));
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_EQ(state(1), ItemState::Owned);
    EXPECT_EQ(state(2), ItemState::CompleteWait);
    EXPECT_TRUE(prizes.empty()) << "one still waits";
    EXPECT_EQ(UserInfo::getUserGold(), 300);
    wait(1);
    tapAt(Director::center());
    frames(2);

    tap("reward2");
    deliver(paid(20, ItemType::GOLD, ItemType::GOLD));
    EXPECT_EQ(prizes.size(), 1u);
    EXPECT_EQ(road().center.get()->Cups(), 35);
}

TEST_F(HonorLayerTest, ARefusedOrLostClaimCanBeRepeated) {
    UserInfo::setUserId(1001);
    openAt(5);
    tap("reward1");
    deliver(GC_RECEIVE_CUPS_REWARD{.msg = "NotYet", .cups = 5});
    EXPECT_TRUE(toasted("NotYet"));
    EXPECT_EQ(state(1), ItemState::CompleteWait);
    EXPECT_EQ(sent<CG_CUPS_INFO>().size(), 1u) << "it asks how things stand";
    deliver(info(5));
    tap("reward1");
    wait(11);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_EQ(sent<CG_CUPS_INFO>().size(), 2u);
    tap("reward1");
    EXPECT_EQ(sent<CG_RECEIVE_CUPS_REWARD>().size(), 3u);
}

TEST_F(HonorLayerTest, AReplyAfterThePlayerHasLeftIsBookedAtOnce) {
    openAt(5);
    tap("reward1");
    G_ViewManager::Pop();
    frames(2);
    deliver(paid(5, ItemType::WEAPON, 10002));
    EXPECT_EQ(state(1), ItemState::Owned);
    EXPECT_EQ(UserInfo::getUserGem(), 20);
}

TEST_F(HonorLayerTest, WhatWasOwnedAlreadyIsSaidAndPaidInGems) {
    openAt(5);
    tap("reward1");
    GC_RECEIVE_CUPS_REWARD reply = paid(5, ItemType::WEAPON, 10002);
    reply.rewards[0].changeGems = 15;
    deliver(reply);
    wait(1.5f);
    EXPECT_TRUE(shown("15") && shown("click_screen_continue_game"));
    tapAt(Director::center());
    EXPECT_EQ(UserInfo::getUserGem(), 20);
}

TEST_F(HonorLayerTest, ALostAnswerDoesNotStopLaterPulls) {
    road().PullDataList();
    road().PullDataList();
    EXPECT_EQ(sent<CG_CUPS_INFO>().size(), 1u);
    wait(10.1f);
    road().PullDataList();
    EXPECT_EQ(sent<CG_CUPS_INFO>().size(), 2u);
}

TEST_F(HonorLayerTest, SectionsFollowTheRewards) {
    const auto section = [](int cups) {
        return std::pair(road().GetCupsSection(cups).min, road().GetCupsSection(cups).max);
    };
    const int last = road().List().at(road().Count())->Cups();
    EXPECT_EQ(section(0), std::pair(0, 5));
    EXPECT_EQ(section(20), std::pair(20, 35));
    EXPECT_EQ(section(last + 1), std::pair(last, 0));
    EXPECT_EQ(road().GetRankLevel(4).medalLv, 1);
    EXPECT_EQ(road().GetRankLevel(145).medalLv, 2);
}

} // namespace
