#include "app/layer/luckdraw/components/LuckDrawTotalBoxLayer.h"

#include "app/layer/luckdraw/components/LuckDrawBox.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"

namespace {
constexpr float DrawShare = 10;
constexpr float MarkSlack = 1; // a box opens just before the bar has reached its mark
constexpr float BarLeft = -216, BarWidth = 380;
constexpr float StandY = 72, ArrowY = 22, PlateY = -40;
} // namespace

LuckDrawTotalBoxLayer::LuckDrawTotalBoxLayer(float percentage) : _percentage(percentage) {
    const Vec2 middle{BarLeft + BarWidth / 2, 0};
    addChild(Sprite::create("#luck_cumulative_bg.png"), middle);
    _bar = addChild(ProgressBar::create("#luck_cumulative_front.png"), middle);
    for (int index = 1; index <= static_cast<int>(_boxes.size()); ++index) addMilestone(index);
    keep(LuckDrawDataManager::getInstance().drawTimesToday.watch(
        [this](int draws) { progressTo(static_cast<float>(draws) * DrawShare); }));
    scheduleUpdate([this](float) { unlockBoxes(); });
}

void LuckDrawTotalBoxLayer::addMilestone(int index) {
    LuckDrawDataManager& data = LuckDrawDataManager::getInstance();
    const int draws = LuckDrawDataManager::BoxDraws[index - 1];
    const float x = BarLeft + BarWidth * static_cast<float>(draws) * DrawShare / 100;
    addChild(Sprite::create("#luck_cumulative_arrow.png"), Vec2{x, ArrowY});
    addChild(Sprite::create("#luck_cumulative_box_bg.png"), Vec2{x, StandY});
    _boxes[index - 1] = addChild(std::make_shared<LuckDrawBox>(index, data.boxesData[index - 1]), Vec2{x, StandY + 4});

    const auto plate = addChild(Sprite::create("#luck_cumulative_bg1.png"), Vec2{x, PlateY});
    const float room = plate->width() - 8;
    plate->addChild(label("抽奖", {18}, room), plate->size().center() + Vec2{0, 11});
    plate->addChild(label({"LuckBoxDraws", {draws}}, {24}, room), plate->size().center() - Vec2{0, 11});
}

void LuckDrawTotalBoxLayer::progressTo(float percent) {
    _bar->stopAllActions();
    _bar->runAction(Actions::progressTo(0.2f, std::min(percent, 100.f)));
}

void LuckDrawTotalBoxLayer::progressIncreaseTen() { progressTo(_percentage = std::min(_percentage + 10, 100.f)); }

void LuckDrawTotalBoxLayer::unlockBoxes() {
    LuckDrawDataManager& data = LuckDrawDataManager::getInstance();
    for (size_t i = 0; i < _boxes.size(); ++i) {
        const float mark = static_cast<float>(LuckDrawDataManager::BoxDraws[i]) * DrawShare - MarkSlack;
        data.boxesData[i].unlock.set(_bar->percent() > mark);
    }
}
