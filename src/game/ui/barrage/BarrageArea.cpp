#include "game/ui/barrage/BarrageArea.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Random.h"
#include "game/ui/barrage/BarrageFactory.h"
#include "game/ui/main/MainViewModule.h"

namespace {
constexpr float ScrollSpeed = 100;
constexpr float BeyondEdge = 50;
constexpr float LaneGap = 8;
constexpr float FollowGap = 15;
// Below the buttons of the main menu.
constexpr float BelowTop = 264;

struct Awards {
    Weak<Node> area;
};

float laneHeight(int lane, float height) {
    return -96 + height / 2 + static_cast<float>(lane - 1) * (height + LaneGap);
}
} // namespace

BarrageLanes::BarrageLanes(int lowest, int highest) : _lowest(lowest), _highest(highest) {
    setPosition({Director::center().x, Director::size().height - BelowTop});
}

void BarrageLanes::_OnPushBarrage(const GC_SEND_BARRAGE& data) {
    const auto comment = BarrageFactory::Create(data.barrageType, data.userId, data.paraments);
    if (!comment) return;
    const int lane = Random::between(_lowest, _highest);
    const Vec2 start{_StartX(lane, comment->width()), laneHeight(lane, comment->height())};
    const float endX = -Director::center().x - comment->width() - BeyondEdge;
    addChild(comment, start);
    comment->runAction(
        Actions::sequence({Actions::moveTo((start.x - endX) / ScrollSpeed, {endX, start.y}), Actions::removeSelf()}));
    _lanes[lane].push_back(comment);
}

// Beyond the right edge, and behind whoever is still there.
float BarrageLanes::_StartX(int lane, float width) {
    const float edge = Director::center().x + BeyondEdge;
    auto& before = _lanes[lane];
    std::erase_if(before, [](const Weak<Node>& comment) { return !comment; });
    const bool isFree = std::ranges::none_of(before, [=](const Weak<Node>& other) {
        return other->position().x <= edge + width && other->position().x + other->width() >= edge;
    });
    return isFree ? edge : before.back()->position().x + before.back()->width() + FollowGap;
}

void BarrageLanes::CleanBarrages() {
    removeAllChildren();
    _lanes.clear();
}

BarrageArea::BarrageArea() : BarrageLanes(1, 4) {
    BarrageFeed& feed = MainViewModule::get().Barrage();
    keep(feed.RegisterNewBarrageCallFunc([this](const GC_SEND_BARRAGE& comment) { _OnPushBarrage(comment); }));
    keep(feed.RegisterSwitchCallFunc([this](bool isOn) {
        if (!isOn) CleanBarrages();
    }));
}

BarrageAreaAward::BarrageAreaAward() : BarrageLanes(3, 4) {
    Modules::get<Awards>().area = this;
    keep(MainViewModule::get().Barrage().RegisterAwardBarrageCallFunc(
        [this](const GC_SEND_BARRAGE& comment) { _OnPushBarrage(comment); }));
}

void BarrageAreaAward::Show(bool shown) {
    if (const auto& area = Modules::get<Awards>().area) area->setVisible(shown);
}
