#include "app/layer/task/TaskLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/task/DayTaskLayer.h"
#include "app/layer/task/LevelTaskLayer.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/ui/Tips.h"
#include "engine/Pictures.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr float PageMargin = 16;
} // namespace

TaskLayer::TaskLayer() {
    Pictures::loadSheet("plist/ui_task");
    addChild(PageFrame::create("task", [] { G_ViewManager::Pop(); }));
    const Rect body = PageFrame::body().grown(-PageMargin);
    _tabs = addChild(RadioGroupFactory::createRankColumnRadioGroup({{"day_to_day_tasks"}, {"growth_task"}},
                                                                   [this](int index) { chooseTab(index); }),
                     pinTo(body, Anchor::TopLeft));
    const float left = _tabs->width() + PageMargin;
    const Rect room{body.x + left, body.y, body.width - left, body.height};
    _pages = {std::make_shared<DayTaskLayer>(), std::make_shared<LevelTaskLayer>()};
    for (const auto& page : _pages) addChild(fit(page, room.size()), pinTo(room, Anchor::Top));
    chooseTab(DayTab);

    const auto refresh = [this] { updateRedTip(); };
    pushEventListener<OPEN_DAY_BOX>(refresh);
    pushEventListener<UPDATE_DAY_ACTIVE>(refresh);
    pushEventListener<UPDATE_WEEK_ACTIVE>(refresh);
    pushEventListener<UPDATE_DAY_LIST>(refresh);
    pushEventListener<UPDATE_LEVEL_DATA>(refresh);
    updateRedTip();
    TaskDataManager::getInstance().ask();
}

void TaskLayer::Show() {
    StackView::Show();
    chooseTab(DayTab);
}

void TaskLayer::chooseTab(int index) {
    _tabs->setHighlightedByIndex(index);
    for (size_t i = 0; i < _pages.size(); ++i) _pages[i]->setVisible(static_cast<int>(i) + 1 == index);
}

void TaskLayer::updateRedTip() {
    const auto& tabs = _tabs->getRadioButtons();
    showRedTip(tabs[0].get(), TaskDataManager::isDayClaimable());
    showRedTip(tabs[1].get(), TaskDataManager::isGrowthClaimable());
}
