#include "app/layer/fight/info/WaveBar.h"

#include "app/layer/fight/info/FightInfoPart.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr Color WaveColor{3, 234, 255}, LeftColor{36, 218, 6}, BannerColor{255, 169, 169}, BannerRim{122, 14, 14};
} // namespace

WaveBar::WaveBar() {
    const auto ground = addChild(NineSlice::create("#pb_bg_08.png", {290, 44}));
    ground->setColor(Colors::Black);
    ground->setOpacity(102);
    _wave = addCount("当前波数", WaveColor, -132);
    _left = addCount("剩余敌人", LeftColor, 2);
    _progressRoot = addChild(Sprite::create("#fight_dungeon_p1.png"), Vec2{0, -38});
    _progress = _progressRoot->addChild(ProgressBar::create("#fight_dungeon_p2.png"), _progressRoot->size().center());
    _progressRoot->setVisible(false);
}

std::shared_ptr<UILanguageLabel> WaveBar::addCount(const char* caption, Color color, float x) {
    const auto words = addChild(label(caption, {16}, 90), {.at = Vec2{x, 0}, .anchor = Anchor::Left});
    return addChild(label(0, {22, color}, 40), {.at = Vec2{x + words->width() + 8, 0}, .anchor = Anchor::Left});
}

void WaveBar::show(int wave, int total, int left, float seconds) {
    const float done = total > 0 ? static_cast<float>(total - left) / static_cast<float>(total) : 0;
    _wave->setMyString(wave);
    _left->setMyString(left);
    _progress->stopAllActions();
    if (seconds > 0) {
        _progress->runAction(Actions::progressTo(seconds, done * 100));
    } else {
        _progress->setPercent(done * 100);
    }
    _progressRoot->setVisible(done > 0);
}

void announceWave(Node& layer, const GC_ROBOT_CD& wave) {
    using namespace Actions;
    const Size screen = Director::size();
    const auto banner =
        layer.addChild(Sprite::create("#fight_dungeon_cd.png"),
                       {.at = layer.toLocal({screen.width, screen.height - 49}), .anchor = Anchor::Left});
    const float middle = banner->height() / 2;
    const auto seconds = banner->addChild(label({}, {36, Colors::White, 2, BannerRim}, 52), Vec2{42, middle});
    banner->addChild(label({"秒后第%d波敌人到达战场", {wave.group}}, {24, BannerColor}, 240),
                     {.at = Vec2{74, middle}, .anchor = Anchor::Left});
    RunRespawnCountdown(*banner, wave.cutDown, [seconds](int left) { seconds->setMyString(left); });
    banner->runAction(sequence({delay(0.3F), moveBy(0.2F, {-banner->width(), 0})}));
}

} // namespace classic
