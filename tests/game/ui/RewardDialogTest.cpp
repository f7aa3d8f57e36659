#include "game/ui/dialog/RewardDialog.h"

#include "app/events/VideoEvents.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "game/Enums.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"
#include "varogame/TableView.h"

namespace {
using RewardDialogTest = ClientTest;
using namespace ItemType;
constexpr Vec2 BesideTheDialog{30, 30};

TEST_F(RewardDialogTest, AMultipliedPrizeShowsItsWholeSum) {
    for (const auto& [multiple, text] : {std::pair{1, "+10"}, {2, "+20"}, {3, "+30"}}) {
        popUp(RewardDialog::Create({.rewards = {{GOLD, 0, 10, multiple}}}));
        EXPECT_TRUE(shown(text));
        tapAt(BesideTheDialog);
        EXPECT_EQ(Popup::Count(), 0);
    }
}

TEST_F(RewardDialogTest, ManyRewardsScroll) {
    popUp(RewardDialog::Create({.rewards = {{WEAPONS_PIECE, 10017, 4},
                                            {EQUIP, 10011012, 1},
                                            {ORE, 0, 250},
                                            {FLAG, 8001, 2},
                                            {GEM, 0, 5},
                                            {SKIN_PIECE, 1, 3},
                                            {HERO, 2, 1},
                                            {SKYDIVING, 6002, 1},
                                            {99, 0, 1}}}));
    wait(1);
    picture("rewards_grid");

    tapAt(Director::center());
    ASSERT_EQ(Popup::Count(), 1) << "a tap on the grid doesn't close it";
    findOfType<TableView>()->scrollToIndex(4);
    picture("rewards_grid_scrolled");
    EXPECT_EQ(standIns(), Names{});
    findOfType<TableView>()->jumpToBottom();
    EXPECT_TRUE(shown("未知"));
}

TEST_F(RewardDialogTest, EachOfferWorksOnceAndTheFirstTriplingIsFree) {
    MainViewModule::get().setNewGuide(Json::object({{"isFreeThreeDouble", 1}}));
    const auto& tripled = heard<VIDEO_MULTI_REWARD>();
    std::vector<std::pair<int, int>> exchanged;
    popUp(RewardDialog::Create({.showMulti = true,
                                .rewards = {{WEAPONS_PIECE, 10021, 6}},
                                .renewChip = [&](int id, int count) { exchanged.emplace_back(id, count); }}));
    wait(1);
    picture("rewards_offers");
    for (int i = 0; i < 2; ++i) {
        tap("三倍奖励");
        tap("换一种枪械碎片");
        tapAt(BesideTheDialog);
    }
    EXPECT_EQ(tripled.size(), 1u);
    EXPECT_EQ(exchanged, (std::vector{std::pair{10021, 6}}));
    ASSERT_EQ(sent<CG_UPDATE_NEW_GUIDE>().size(), 1u);
    EXPECT_EQ(sent<CG_UPDATE_NEW_GUIDE>()[0].newGuide, R"({"isFreeThreeDouble":0})");
    EXPECT_EQ(Popup::Count(), 1);
}

TEST_F(RewardDialogTest, AVideoOfTheSecondNetworkCountsWhenItWasWatched) {
    const auto& tripled = heard<VIDEO_MULTI_REWARD>();
    popUp(RewardDialog::Create({.showMulti = true, .rewards = {{GOLD, 0, 10}}}));
    EXPECT_FALSE(shown("换一种枪械碎片"));
    EventManager::dispatchEvent(VIDEO_MULTI_REWARD_TOPON{{.result = false}});
    EventManager::dispatchEvent(VIDEO_MULTI_REWARD_TOPON{{.result = true, .isClose = false}});
    ASSERT_EQ(tripled.size(), 1u);
    EXPECT_EQ(tripled[0].video.isClose, true);
}
} // namespace
