#include "app/layer/task/DayTaskLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/task/TaskBoxNode.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/layer/task/TaskParts.h"
#include "app/layer/task/TaskWays.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "engine/ui/ScrollView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size DayPanel{752, 216};
constexpr Size WeekPanel{356, 216};
constexpr Size ListSize{DayTaskLayer::PageSize.width, 410};
constexpr Size TaskRow{DayTaskLayer::PageSize.width - 16, 98};
constexpr Size TaskButton{150, 62};
constexpr Size RewardRoom{308, 40};
constexpr Vec2 BarStart{40, 66};
constexpr float BarLength = 640;
constexpr float BarTime = 0.5f;
constexpr float ThresholdY = 30;
constexpr float ClaimPause = 1;

PromotionStores& dayStores() { return DataManager::promotions(); }

// The boxes are evenly spaced, whatever points they need, so the bar's scale changes from box to box.
float activityPercent() {
    const ActiveData& data = dayStores().dayActiveData;
    const auto points = static_cast<float>(data.active.value_or(0));
    constexpr float Step = 100.f / DayTaskLayer::DayBoxes;
    float percent = 0, reached = 0;
    for (const record::ActiveBox& box : data.boxlist) {
        const auto next = static_cast<float>(box.active);
        if (points < next) return percent + Step * (points - reached) / (next - reached);
        percent = std::min(100.f, percent + Step);
        reached = next;
    }
    return percent;
}

// Returns whether the box is in this store.
bool applyReward(ActiveData& store, const GC_GET_REWARD& reply) {
    bool isHere = false;
    for (record::ActiveBox& box : store.boxlist) {
        if (box.id != reply.boxId) continue;
        isHere = true;
        if (reply.success == 1) box.state = TaskBoxNode::OVER;
    }
    store.state = std::ranges::count(store.boxlist, TaskBoxNode::OK, &record::ActiveBox::state) > 0;
    return isHere;
}
} // namespace

DayTaskLayer::DayTaskLayer() {
    setSize(PageSize);
    _list = addChild(ScrollView::create(ListSize), {.at = Vec2{}, .name = "dayTasks"});
    addDayPanel();
    addWeekPanel();
    updateDayActive();
    updateWeekActive();
    updateDayList();
    pushEventListener<UPDATE_DAY_ACTIVE>([this] { updateDayActive(); });
    pushEventListener<UPDATE_WEEK_ACTIVE>([this] { updateWeekActive(); });
    pushEventListener<UPDATE_DAY_LIST>([this] { updateDayList(); });
    pushEventListener<GC_GET_REWARD>([this](const GC_GET_REWARD& reply) { receiveReward(reply); });
}

void DayTaskLayer::addDayPanel() {
    const auto panel = addChild(NineSlice::create("#main_panel.png", DayPanel), pinTo(*this, Anchor::TopLeft));
    panel->setZ(1);
    _dayLabel = panel->addChild(label("", Style::Heading, DayPanel.width - 60),
                                {.at = Vec2{28, DayPanel.height - 28}, .anchor = Anchor::Left});
    panel->addChild(Sprite::create("#ui_task_bar_bg.png"), {.at = BarStart - Vec2{6, 0}, .anchor = Anchor::Left})
        ->setSize({BarLength + 12, 30});
    _bar = panel->addChild(ProgressBar::create("#ui_task_bar.png"), {.at = BarStart, .anchor = Anchor::Left});
    _bar->setSize({BarLength, 20});
    _bar->setPercent(activityPercent());
    for (size_t i = 0; i < DayBoxes; ++i) {
        const float along = BarLength * static_cast<float>(i + 1) / DayBoxes;
        addBoxPlace(_dayBoxes[i], *panel, BarStart + Vec2{along, 50}, ThresholdY);
    }
}

void DayTaskLayer::addWeekPanel() {
    const auto panel = addChild(NineSlice::create("#main_panel.png", WeekPanel), pinTo(*this, Anchor::TopRight));
    panel->setZ(1);
    _weekLabel = panel->addChild(label("", Style::Heading, WeekPanel.width - 56),
                                 {.at = Vec2{28, WeekPanel.height - 28}, .anchor = Anchor::Left});
    for (size_t i = 0; i < WeekBoxes; ++i) {
        const float x = WeekPanel.width * (static_cast<float>(i) * 2 + 1) / (2 * WeekBoxes);
        addBoxPlace(_weekBoxes[i], *panel, {x, BarStart.y + 40}, ThresholdY);
    }
}

void DayTaskLayer::addBoxPlace(BoxPlace& place, Node& panel, Vec2 at, float thresholdY) {
    place.at = at;
    place.threshold =
        panel.addChild(label("", Style::Note, 90), {.at = Vec2{at.x, thresholdY}, .anchor = Anchor::Center});
    place.box = panel.addChild(std::make_shared<TaskBoxNode>(nullptr), at);
}

// A place without a box stays empty.
void DayTaskLayer::showBoxes(std::span<BoxPlace> places, const ActiveData& data) {
    for (size_t i = 0; i < places.size(); ++i) {
        BoxPlace& place = places[i];
        const record::ActiveBox* box = i < data.boxlist.size() ? &data.boxlist[i] : nullptr;
        if (box && place.box->boxId() == box->id) {
            place.box->setState(box->state);
            continue;
        }
        Node& panel = *place.box->parent();
        place.box->removeFromParent();
        place.box = panel.addChild(std::make_shared<TaskBoxNode>(box), place.at);
        place.threshold->setMyString(box ? ReadyText(box->active) : ReadyText(""));
    }
}

void DayTaskLayer::updateDayActive() {
    const ActiveData& data = dayStores().dayActiveData;
    _dayLabel->setStringByKey({"diurnal_activity", {data.active.value_or(0)}});
    showBoxes(_dayBoxes, data);
    _bar->stopAllActions();
    _bar->runAction(Actions::progressTo(BarTime, activityPercent()));
}

void DayTaskLayer::updateWeekActive() {
    const ActiveData& data = dayStores().weekActiveData;
    _weekLabel->setStringByKey({"cycle_activity", {data.active.value_or(0)}});
    showBoxes(_weekBoxes, data);
}

void DayTaskLayer::updateDayList() {
    Nodes rows;
    for (const record::Promotion& task : dayStores().dayPromotionData) rows.push_back(createRow(task));
    if (rows.empty()) rows.push_back(paragraph("NoTasks", Style::Body.in(Palette::Silver), {600, 200}, Align::Center));
    _list->setContent(column(rows, 8), 6);
    _list->jumpToTop();
}

std::shared_ptr<Node> DayTaskLayer::createRow(const record::Promotion& task) {
    const auto ground = createTaskRow(task.id, TaskRow, 330);
    const float middle = TaskRow.height / 2;
    Nodes rewards;
    for (const auto& [itemType, id, count] : TaskDataManager::rewardsOf(task))
        rewards.push_back(taskRewardLine(itemType, id, count, "x {}"));
    const auto rewardLine = row(rewards, 14);
    if (rewardLine->width() > RewardRoom.width) scaleToFit(*rewardLine, RewardRoom);
    ground->addChild(rewardLine, {.at = Vec2{454, middle}, .anchor = Anchor::Left});
    ground->addChild(label({"speed_of_progress", {task.doneCount, task.stageCount}}, Style::Note, 160),
                     {.at = Vec2{848, middle}, .anchor = Anchor::Center});
    ground->addChild(createRowEnd(task), {.at = Vec2{1012, middle}, .anchor = Anchor::Center});
    return ground;
}

std::shared_ptr<Node> DayTaskLayer::createRowEnd(const record::Promotion& task) {
    const int id = task.id;
    if (task.state == PromotionState::Received) return Sprite::create("#ui_task_received.png");
    const bool isClaimable = task.state == PromotionState::Claimable;
    if (!isClaimable && !TaskWays::hasWay(id)) return Node::create();
    const auto button = isClaimable ? ButtonFactory::createNormalYellowLabelButton(
                                          TaskButton, "Get", [this, id] { claimTask(id); }, 26)
                                    : ButtonFactory::createNormalBlueLabelButton(
                                          TaskButton, "go_task", [id] { TaskWays::go(id); }, 26);
    button->setName(fmt::format("task{}", id));
    return button;
}

void DayTaskLayer::claimTask(int taskId) {
    if (!std::exchange(_canClaim, false)) return;
    after(ClaimPause, [this] { _canClaim = true; });
    TaskDataManager::claimTask(taskId);
}

void DayTaskLayer::receiveReward(const GC_GET_REWARD& reply) {
    if (reply.boxType != 0) return;
    if (applyReward(dayStores().dayActiveData, reply)) updateDayActive();
    if (applyReward(dayStores().weekActiveData, reply)) updateWeekActive();
    EventManager::dispatchEvent(OPEN_DAY_BOX{});
}
