#include "app/layer/task/LevelBoxNode.h"

#include "app/layer/promotion/PromotionState.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/layer/task/TaskParts.h"
#include "app/layer/task/TaskWays.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size EndButton{150, 56};
constexpr Vec2 EndPlace{234, 40};
constexpr float LatchTime = 1;
} // namespace

LevelBoxNode::LevelBoxNode(const record::Promotion& task, bool isReward) : _taskId(task.id), _isReward(isReward) {
    setSize(BoxSize);
    addChild(NineSlice::create("#ui_task_row.png", BoxSize), BoxSize.center());
    const auto prize = addChild(Sprite::create("#ui_task_level_prize.png"), Vec2{70, 92});
    const std::vector<TaskReward> rewards = TaskDataManager::rewardsOf(task);
    if (!rewards.empty())
        prize->addChild(label(ReadyText(fmt::format("x{}", rewards.front().count)), Style::Body, 120),
                        {.at = Vec2{prize->width() / 2, -18}, .anchor = Anchor::Center});
    addChild(label(ReadyText(taskTexts(task.id).name), Style::Body.in(Palette::Gold), 180),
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
    } else if (!_isReward && TaskWays::hasWay(_taskId)) {
        button = ButtonFactory::createNormalBlueLabelButton(
            EndButton, "go_task", [id = _taskId] { TaskWays::go(id); }, 26);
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
