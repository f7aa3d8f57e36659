#include "app/layer/task/LevelBoxNode.h"

#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/layer/task/TaskParts.h"
#include "app/manager/EventManager.h"
#include "engine/NineSlice.h"
#include "game/GameDefined.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size EndButton{150, 56};
constexpr Vec2 EndPlace{234, 40};
constexpr float LatchTime = 1;

enum class Way { None, Lobby, Dungeons, Battle, Weapons, Roster, Friends };
struct WayOfTasks {
    Way way;
    std::vector<int> tasks;
};

Way wayOf(int taskId) {
    static const WayOfTasks Ways[] = {
        {Way::Lobby, {55, 57, 61, 63, 64, 67, 69, 70, 72, 73, 75, 76, 77, 78, 79, 85, 87, 88}},
        {Way::Dungeons, {33, 37, 43, 44, 49, 52}},
        {Way::Battle, {41, 42, 48, 50, 54}},
        {Way::Weapons, {34, 38, 39, 40, 46, 47, 58, 59, 60, 68, 80, 81, 84}},
        {Way::Roster, {35}},
        {Way::Friends, {36, 51, 56, 82}},
    };
    for (const auto& [way, tasks] : Ways) {
        if (std::ranges::count(tasks, taskId)) return way;
    }
    return Way::None;
}

bool hasNoWay(int taskId) { return taskId == 45 || taskId == 66 || taskId == 89; }

// In the village the hero walks there; the older lobby has the buttons of its matches at hand.
void leaveForPortal(int type) {
    G_ViewManager::Pop();
    EventManager::dispatchEvent(MainMapGoto{type});
}

void leaveFor(std::string_view screen) {
    G_ViewManager::Pop();
    ViewRoute::current().GoTo(screen);
}
} // namespace

LevelBoxNode::LevelBoxNode(const record::Promotion& task, bool isReward) : _taskId(task.id), _isReward(isReward) {
    setSize(BoxSize);
    addChild(NineSlice::create("#ui_task_row.png", BoxSize), BoxSize.center());
    const auto prize = addChild(Sprite::create("#ui_task_level_prize.png"), Vec2{70, 92});
    const std::vector<TaskReward> rewards = TaskDataManager::rewardsOf(task);
    if (!rewards.empty())
        prize->addChild(label(ReadyText(fmt::format("x{}", rewards.front().count)), Style::Body, 120),
                        {.at = Vec2{prize->width() / 2, -18}, .anchor = Anchor::Center});
    addChild(label(ReadyText(i18n::getTaskInfo(task.id).name), Style::Body.in(Palette::Gold), 180),
             {.at = Vec2{EndPlace.x, 126}, .anchor = Anchor::Center});
    if (!isReward)
        addChild(label(ReadyText(fmt::format("({}/{})", task.doneCount, task.stageCount)), Style::Note, 190),
                 {.at = Vec2{EndPlace.x, 92}, .anchor = Anchor::Center});
    addEnd(task.state);
}

void LevelBoxNode::addEnd(int state) {
    std::shared_ptr<UIButton> button;
    if (state == PromotionState::Received) {
        addChild(Sprite::create("#ui_task_received.png"), EndPlace);
    } else if (state == PromotionState::Claimable) {
        button = ButtonFactory::createNormalYellowLabelButton(
            EndButton, "Get", [this] { claim(); }, 26);
    } else if (!_isReward && !hasNoWay(_taskId)) {
        button = ButtonFactory::createNormalBlueLabelButton(
            EndButton, "go_task", [this] { go(); }, 26);
    } else if (_isReward) {
        addChild(paragraph("LevelRewardWaits", Style::Note, {170, 70}, Align::Center),
                 {.at = EndPlace + Vec2{0, 22}, .anchor = Anchor::Center});
    }
    if (button) addChild(button, {.at = EndPlace, .name = fmt::format("task{}", _taskId)});
}

void LevelBoxNode::claim() {
    if (!std::exchange(_canClaim, false)) return;
    after(LatchTime, [this] { _canClaim = true; });
    TaskDataManager::claimTask(_taskId);
}

void LevelBoxNode::go() {
    switch (wayOf(_taskId)) {
        case Way::None:
            return;
        case Way::Lobby:
            return G_ViewManager::Pop();
        case Way::Dungeons:
            return leaveForPortal(G_GameDefined::TriggerTypes::Dungeon);
        case Way::Battle:
            return leaveForPortal(G_GameDefined::TriggerTypes::Sports);
        case Way::Weapons:
            G_ViewManager::Pop();
            return openWeapons();
        case Way::Roster:
            return leaveFor("BattleCampsiteView");
        case Way::Friends:
            return leaveFor("FriendsLayer");
    }
}
