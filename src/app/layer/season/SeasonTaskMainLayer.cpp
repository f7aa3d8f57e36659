#include "app/layer/season/SeasonTaskMainLayer.h"

#include "app/layer/season/SeasonTaskManager.h"
#include "app/layer/task/TaskParts.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/Progress.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"
#include "varogame/RankIcon.h"

namespace {
constexpr float TaskHeadHeight = 110;
constexpr Size LargestTaskCard{1080, 98};
constexpr Size TaskBar{240, 20};

std::shared_ptr<Node> createTaskBar(const SeasonTaskManager::Task& task) {
    const auto bar = Node::create();
    bar->setSize({TaskBar.width + 12, TaskBar.height + 10});
    const Vec2 middle = bar->size().center();
    bar->addChild(Sprite::create("#ui_task_bar_bg.png"), middle)->setSize(bar->size());
    const auto progress = bar->addChild(ProgressBar::create("#ui_task_bar.png"), middle);
    progress->setSize(TaskBar);
    progress->setPercent(100 * static_cast<float>(task.doneCount) / static_cast<float>(std::max(task.stageCount, 1)));
    return bar;
}

std::shared_ptr<Node> createTaskCard(const SeasonTaskManager::Task& task, Size size) {
    const auto card = createTaskRow(task.id, size, 300);
    const float middle = size.height / 2;
    card->addChild(
        column({createTaskBar(task), label({"speed_of_progress", {task.doneCount, task.stageCount}}, Style::Note, 250)},
               4),
        {.at = Vec2{size.width - 430, middle}, .anchor = Anchor::Center});
    card->addChild(label({"SeasonTaskExp", {task.exp}}, Style::Heading.in(Palette::Lime), 240),
                   {.at = Vec2{size.width - 150, middle}, .anchor = Anchor::Center});
    return card;
}
} // namespace

SeasonTaskMainLayer::SeasonTaskMainLayer() {
    addChild(PageFrame::create("SeasonTasks", &G_ViewManager::Pop));
    const Rect body = PageFrame::body();
    addHead({body.x, body.top() - TaskHeadHeight, body.width, TaskHeadHeight});
    addTasks({body.x, body.y, body.width, body.height - TaskHeadHeight});
}

void SeasonTaskMainLayer::addHead(const Rect& head) {
    const int grade = GetSeasonTaskManager().grade();
    const auto badge = grade > 0 ? fit(RankIcon::create(grade), {100, 100}) : nullptr;
    addChild(
        row({badge,
             column({label({"SeasonLevel", {UserInfo::getSeasonLevel()}}, Style::Heading, 300),
                     label({"SeasonExp", {UserInfo::getSeasonExp(), UserInfo::getSeasonExpMax()}}, Style::Note, 300)},
                    4, Align::Left)},
            20),
        pinTo(head, Anchor::Center));
}

void SeasonTaskMainLayer::addTasks(const Rect& list) {
    const Size card{std::min(LargestTaskCard.width, list.width - 20), LargestTaskCard.height};
    Nodes cards;
    for (const SeasonTaskManager::Task& task : GetSeasonTaskManager().tasks())
        cards.push_back(createTaskCard(task, card));
    if (cards.empty()) cards.push_back(label("NoTasks", Style::Body.in(Palette::Silver), 600));
    addChild(ScrollView::create(list.size()), list.origin())->setContent(column(cards, 8), 6);
}
