#include "game/ui/barrage/BarrageArea.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Random.h"
#include "game/ui/barrage/BarrageFactory.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"

namespace {
constexpr float ScrollSpeed = 100;
constexpr float BeyondEdge = 50;
constexpr float LaneGap = 8;
constexpr float FollowGap = 15;
// From the top to the lower edge: the highest lane lies just below the menu's buttons.
constexpr float BelowTop = 412;
constexpr float LanesHeight = 260;
constexpr int HighestLane = 4, LowestAward = 3;
// Over a page, the lane lies between the title and the content.
constexpr float BelowTopOfPage = 250, ScaleOverPage = 0.7f;

float besideMenu() { return Director::safeArea().right() - 132; }

struct Awards {
    Weak<Node> area;
};

// The name over the local player's hero lies between the second and the third lane.
float laneHeight(int lane, float height) {
    const int row = lane > 2 ? lane : lane - 1;
    return height / 2 + static_cast<float>(row) * (height + LaneGap);
}
} // namespace

BarrageLanes::BarrageLanes(int lowest, int highest)
    : ClipRect({besideMenu(), LanesHeight}), _lowest(lowest), _highest(highest) {
    setY(Director::size().height - BelowTop);
}

void BarrageLanes::_OnPushBarrage(const GC_SEND_BARRAGE& data) {
    const auto comment = BarrageFactory::Create(data.barrageType, data.userId, data.paraments);
    if (!comment) return;
    const int lane = Random::between(_lowest, _highest);
    const Vec2 start{_StartX(lane, comment->width()), laneHeight(lane, comment->height())};
    const float endX = -comment->width() - BeyondEdge;
    addChild(comment, start);
    comment->runAction(
        Actions::sequence({Actions::moveTo((start.x - endX) / ScrollSpeed, {endX, start.y}), Actions::removeSelf()}));
    _lanes[lane].push_back(comment);
}

// Beyond the right edge, and behind any comment that is still there.
float BarrageLanes::_StartX(int lane, float width) {
    const float edge = Director::size().width / scaleX() + BeyondEdge;
    auto& before = _lanes[lane];
    std::erase_if(before, [](const Weak<Node>& comment) { return !comment; });
    const bool isFree = std::ranges::none_of(before, [=](const Weak<Node>& other) {
        return other->position().x <= edge + width && other->position().x + other->width() >= edge;
    });
    return isFree ? edge : before.back()->position().x + before.back()->width() + FollowGap;
}

void BarrageLanes::_SetLowest(int lane) {
    if (lane == _lowest) return;
    _lowest = lane;
    for (const auto& [each, comments] : _lanes) {
        for (const Weak<Node>& comment : comments) {
            if (comment) comment->setVisible(each >= lane);
        }
    }
}

void BarrageLanes::CleanBarrages() {
    removeAllChildren();
    _lanes.clear();
}

BarrageArea::BarrageArea() : BarrageLanes(1, HighestLane) {
    BarrageFeed& feed = MainViewModule::get().Barrage();
    keep(feed.RegisterNewBarrageCallFunc([this](const GC_SEND_BARRAGE& comment) { _OnPushBarrage(comment); }));
    keep(feed.RegisterSwitchCallFunc([this](bool isOn) {
        if (!isOn) CleanBarrages();
    }));
}

BarrageAreaAward::BarrageAreaAward() : BarrageLanes(LowestAward, HighestLane) {
    Modules::get<Awards>().area = this;
    keep(MainViewModule::get().Barrage().RegisterAwardBarrageCallFunc(
        [this](const GC_SEND_BARRAGE& comment) { _OnPushBarrage(comment); }));
    scheduleUpdate([this](float) { _MakeRoom(); });
}

void BarrageAreaAward::_MakeRoom() {
    const bool isOverPage = !G_ViewManager::IsControllerEnabled();
    _SetLowest(isOverPage ? HighestLane : LowestAward);
    setScale(isOverPage ? ScaleOverPage : 1);
    setSize({isOverPage ? Director::size().width / ScaleOverPage : besideMenu(), LanesHeight});
    setY(Director::size().height - (isOverPage ? BelowTopOfPage : BelowTop));
}

void BarrageAreaAward::Show(bool shown) {
    if (const auto& area = Modules::get<Awards>().area) area->setVisible(shown);
}
