#include "app/layer/luckdraw/components/LuckDrawLights.h"

#include "engine/Sprite.h"

namespace {
constexpr int Bulbs = 20;
constexpr float BulbRadius = 210;
constexpr int ChaseGap = 5;

float bulbPace(LuckDrawLights::Show show) {
    switch (show) {
        case LuckDrawLights::Show::Spinning:
            return 0.05f;
        case LuckDrawLights::Show::Won:
            return 0.12f;
        default:
            return 0.6f;
    }
}
} // namespace

LuckDrawLights::LuckDrawLights() {
    for (int i = 0; i < Bulbs; ++i) {
        const Vec2 place = Vec2::fromAngle(toRadians(90 - 360.f / Bulbs * (static_cast<float>(i) + 0.5f))) * BulbRadius;
        addChild(Sprite::create("#luck_bulb.png"), place);
        const auto glow = addChild(Sprite::create("#luck_bulb_lit.png"), place, 1);
        _glows.push_back(glow);
    }
    play(Show::Resting);
}

void LuckDrawLights::play(Show show) {
    _show = show;
    stopAction(_turns);
    light(0);
    _turns = every(bulbPace(show), [this, step = 0]() mutable { light(++step); });
}

void LuckDrawLights::light(int step) {
    for (int i = 0; i < Bulbs; ++i) {
        const bool isLit = _show == Show::Spinning  ? (i - step % ChaseGap + ChaseGap) % ChaseGap < 2
                           : _show == Show::Resting ? (i + step) % 2 == 0
                                                    : step % 2 == 0;
        _glows[i]->setVisible(isLit);
    }
}
