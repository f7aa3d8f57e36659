#include "game/ui/game/info/ExpBar.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/ui/Progress.h"
#include "game/tables/GameData.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

namespace {
constexpr float GrowTime = 0.6f;
} // namespace

using namespace Actions;

ExpBar::ExpBar(int exp) {
    const auto frame = addChild(Sprite::create("#game_exp_bg.png"));
    _fill = addChild(ProgressBar::create("#game_exp_fill.png"));
    _amount = addChild(label({}, Style::Note), {.name = "exp"});
    _badge = addChild(Sprite::create("#game_level_badge.png"), Vec2{-frame->width() / 2 - 18, 0});
    _levelLabel = _badge->addChild(label({}, Style::Heading), {.at = _badge->size().center(), .name = "level"});
    Set(exp);
}

void ExpBar::Set(int exp) {
    stopAllActions();
    _Show(static_cast<float>(exp));
}

void ExpBar::GrowTo(int exp, std::function<void()> done) {
    stopAllActions();
    const float from = _exp;
    const float gain = static_cast<float>(exp) - from;
    const auto grow = tween(gain > 0 ? GrowTime : 0, [=, this](Node&, float share) { _Show(from + gain * share); });
    runAction(sequence({ease(Ease::SineOut, grow), call(std::move(done))}));
}

void ExpBar::_Show(float exp) {
    _exp = exp;
    const auto& levels = G_Utility::GrowUpLevels();
    const auto next = std::find_if(levels.begin(), levels.end(), [&](const auto& level) { return level.min > exp; });
    if (next == levels.begin()) return;
    const GrowUpLevel& reached = *std::prev(next);

    if (next == levels.end()) {
        _fill->setPercent(100);
        _amount->setStringByKey("DungeonMaxLevel");
    } else {
        const float earned = exp - reached.min;
        _fill->setPercent(100 * earned / (next->min - reached.min));
        _amount->setMyString(fmt::format("{}/{}", static_cast<int>(earned), next->min - reached.min));
    }

    _levelLabel->setMyString(reached.level);
    const int before = std::exchange(_level, reached.level);
    if (before > 0 && _level > before) _badge->runAction(sequence({scaleTo(0.08f, 1.45f), scaleTo(0.25f, 1)}));
}
