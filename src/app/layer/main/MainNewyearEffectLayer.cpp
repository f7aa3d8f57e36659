#include "app/layer/main/MainNewyearEffectLayer.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "engine/Sprite.h"

namespace {
constexpr int MostBursts = 4; // the limit is random each time, up to this number
constexpr int NewFireworksOdds = 30;
constexpr float RefreshInterval = 0.08f;
constexpr int PlayTime = 6, PauseTime = 2;
constexpr int BurstColors = 5;
constexpr float SkyWidth = 0.7f; // as a share of the screen's width
constexpr int SkyHeight = 300;
} // namespace

MainNewyearEffectLayer::MainNewyearEffectLayer() : _phaseStart(Clock::now()) {
    scheduleUpdate([this](float dt) { update(dt); });
}

void MainNewyearEffectLayer::update(float dt) {
    const double now = Clock::now();
    const bool wasPausing = _isPausing;
    if (now - _phaseStart > (wasPausing ? PauseTime : PlayTime)) {
        _isPausing = !wasPausing;
        _phaseStart = now;
    }
    if (wasPausing) return;

    _gathered += dt;
    if (_gathered < RefreshInterval) return;
    _gathered = 0;
    if (std::ssize(children()) > Random::between(1, MostBursts)) return;
    if (Random::between(1, 100) <= NewFireworksOdds) _AddBurst();
}

void MainNewyearEffectLayer::_AddBurst() {
    using namespace Actions;
    const Vec2 place{static_cast<float>(Random::between(1, static_cast<int>(SkyWidth * Director::size().width))),
                     static_cast<float>(Random::between(1, SkyHeight))};
    const auto burst = addChild(Sprite::create("#new_year_1e_1.png"), {.at = place, .scale = Random::real(0.8f, 1)});
    const std::string frames = fmt::format("new_year_{}e_%d.png", Random::between(1, BurstColors));
    burst->runAction(sequence({Actions::animate(Animation::numbered(frames, 1, 12, 0.1f)), removeSelf()}));
}
