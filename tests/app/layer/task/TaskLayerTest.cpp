#include "app/layer/task/TaskLayer.h"

#include "app/layer/task/TaskDataManager.h"
#include "app/layer/task/TaskLists.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/Progress.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopView.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"

namespace {

class TaskLayerTest : public ClientTest {
protected:
    enum State { InProgress, Claimable, Claimed };
    static constexpr int WoodenBox = 701, KingsBox = 707;

    TaskLayerTest() {
        G_Utility::SetGameScene(&scene());
        G_ViewManager::SetMainView(*show(Node::create()));
        TaskDataManager::getInstance();
    }

    void openPage() {
        G_ViewManager::Push(std::make_shared<TaskLayer>());
        wait(0.3f);
        clearSent();
    }
    void tellActivity(int points, int boxState) {
        deliver(GC_ACTIVE_LIST{points,
                               points,
                               {{WoodenBox, 40, boxState, {{.id = 2, .count = 60}}},
                                {702, 60},
                                {703, 90},
                                {704, 120},
                                {705, 150},
                                {KingsBox, 1000}}});
    }
    static record::Promotion task(int id, int state, int level = 0, int type = TaskLists::DayTask) {
        return {.id = id,
                .promotionType = type,
                .level = level,
                .stageCount = 3,
                .state = state,
                .rewardInfo = R"([{"itemType":2,"count":50}])",
                .unlock = 1};
    }
    static std::vector<record::Promotion> level(int number, int rewardState, int taskState, int unlock = 1) {
        std::vector<record::Promotion> rows{task(100 + number, rewardState, number, TaskLists::LevelReward),
                                            task(32 + number, taskState, number, TaskLists::LevelTask)};
        rows[0].unlock = unlock;
        return rows;
    }
    void tellLevels(std::initializer_list<std::vector<record::Promotion>> levels) {
        GC_PROMOTION_DETAIL list{TaskLists::Growth};
        for (const auto& rows : levels) list.promotions.insert(list.promotions.end(), rows.begin(), rows.end());
        deliver(list);
    }
    bool isMarked(std::string_view tab) const {
        const Node* text = find(tab);
        for (; text; text = text->parent()) {
            if (text->childByName("redTip")) return true;
        }
        return false;
    }
};

TEST_F(TaskLayerTest, AClaimedTaskIsAskedForAgainAndTapsWithinASecondCountOnce) {
    openPage();
    EXPECT_TRUE(shown("NoTasks"));
    deliver(GC_PROMOTION_DETAIL{TaskLists::Daily, {task(5, InProgress), task(6, Claimable), task(7, Claimable)}});
    EXPECT_TRUE(isMarked("day_to_day_tasks"));
    tap("task6");
    tap("task7");
    ASSERT_EQ(sent<CG_GET_PROMOTION_REWARD>().size(), 1u);
    EXPECT_EQ(sent<CG_GET_PROMOTION_REWARD>()[0].promotionId, 6);
    deliver(GC_GET_REWARD{.success = 1});
    EXPECT_EQ(sent<CG_PROMOTION_DETAIL>().size(), 2u);
    tap("task7");
    wait(1.1f);
    tap("task7");
    EXPECT_EQ(sent<CG_GET_PROMOTION_REWARD>().size(), 2u);
    deliver(GC_GET_REWARD{.success = 1, .currentGold = 5});
    deliver(GC_PROMOTION_DETAIL{TaskLists::Daily, {task(6, Claimed), task(7, Claimed)}});
    EXPECT_FALSE(isMarked("day_to_day_tasks"));
    EXPECT_FALSE(find("task6"));
}

TEST_F(TaskLayerTest, TheBarReachesABoxWithThePointsThatOpenIt) {
    openPage();
    for (const auto& [points, percent] : {std::pair{20, 10}, {40, 20}, {75, 50}, {150, 100}, {200, 100}}) {
        tellActivity(points, InProgress);
        wait(0.6f);
        EXPECT_FLOAT_EQ(findOfType<ProgressBar>()->percent(), percent) << points;
    }
}

TEST_F(TaskLayerTest, OnlyAGrantedBoxIsMarkedAsClaimed) {
    openPage();
    tellActivity(75, Claimable);
    wait(0.6f);
    tap("box701");
    EXPECT_EQ(sent<CG_GET_ACTIVE_BOX>().at(0).boxId, WoodenBox);
    deliver(GC_GET_REWARD{.success = 1, .boxType = 3, .boxId = WoodenBox});
    deliver(GC_GET_REWARD{.success = 0, .msg = "TaskNotDone", .boxId = WoodenBox});
    EXPECT_TRUE(shown("#ui_task_day_box_1.png"));
    EXPECT_TRUE(isMarked("day_to_day_tasks"));
    tap("box701");
    EXPECT_EQ(sent<CG_GET_ACTIVE_BOX>().size(), 2u);
    deliver(GC_GET_REWARD{.success = 1, .boxId = WoodenBox});
    EXPECT_TRUE(shown("#ui_task_day_box_1_open.png"));
    EXPECT_FALSE(isMarked("day_to_day_tasks"));
    tap("box701");
    EXPECT_EQ(sent<CG_GET_ACTIVE_BOX>().size(), 2u);
}

TEST_F(TaskLayerTest, WhoseBagHasNoBoxIsLedToThoseInTheShop) {
    constexpr int OpenBox = 10;
    openPage();
    deliver(GC_PROMOTION_DETAIL{TaskLists::Daily, {task(OpenBox, InProgress)}});
    tap("task10");
    deliver(GC_BACKPACK{{{.id = 20001, .count = 1, .itemType = ItemType::EXP_CARD}}});
    wait(0.5f);
    EXPECT_TRUE(findOfType<ShopView>());
}

TEST_F(TaskLayerTest, ABoxTellsWhatItHoldsWhileItIsTouched) {
    openPage();
    tellActivity(10, InProgress);
    const Vec2 place = find("box701")->worldBox().center();
    Input::touchBegan(1, place);
    wait(0.1f);
    EXPECT_TRUE(shown("Wooden Box"));
    EXPECT_TRUE(shown("x60"));
    Input::touchEnded(1, place);
    wait(0.1f);
    EXPECT_FALSE(find("boxPopup"));
    EXPECT_EQ(sent<CG_GET_ACTIVE_BOX>().size(), 0u);
}

TEST_F(TaskLayerTest, TheMapLeadsToTheLowestLevelWithSomethingToClaim) {
    UserInfo::setLevel(2);
    openPage();
    tap("growth_task");
    tellLevels({level(1, Claimed, Claimed), level(2, InProgress, InProgress), level(3, InProgress, Claimable),
                level(4, Claimable, Claimed), level(5, Claimable, Claimable, 0)});
    wait(0.1f);
    EXPECT_TRUE(shown("Level 2 Reward"));
    EXPECT_TRUE(isMarked("growth_task"));
    tap("claimShortcut");
    EXPECT_TRUE(shown("Level 3 Reward"));
    tap("task35");
    EXPECT_EQ(sent<CG_GET_PROMOTION_REWARD>().at(0).promotionId, 35);

    tellLevels({level(1, Claimed, Claimed), level(2, InProgress, InProgress), level(3, InProgress, Claimed),
                level(4, Claimed, Claimed), level(5, Claimable, Claimable, 0)});
    wait(0.1f);
    EXPECT_TRUE(shown("Level 3 Reward"));
    EXPECT_FALSE(find("claimShortcut"));
    EXPECT_FALSE(isMarked("growth_task"));
}

TEST_F(TaskLayerTest, WhoHasPassedAllLevelsSeesTheLast) {
    UserInfo::setLevel(30);
    openPage();
    tap("growth_task");
    tellLevels({level(1, Claimed, Claimed), level(2, Claimed, Claimed), level(3, InProgress, InProgress)});
    wait(0.1f);
    EXPECT_TRUE(shown("Level 3 Reward"));
}

TEST_F(TaskLayerTest, BrokenRewardsAndStrangeLevelsAreLeftOut) {
    record::Promotion broken = task(5, Claimable);
    broken.rewardInfo = "[{";
    EXPECT_TRUE(TaskDataManager::rewardsOf(broken).empty());
    tellLevels({level(-3, Claimable, Claimable), level(2'000'000, Claimable, Claimable)});
    EXPECT_FALSE(TaskDataManager::isGrowthClaimable());
    openPage();
}

} // namespace
