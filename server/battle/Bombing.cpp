#include "server/battle/Bombing.h"

#include "engine/Clock.h"

namespace server {
namespace {

constexpr Size Blast{320, 100};
constexpr float BlastBelow = 70;
constexpr double BombInterval = 4.0 / Bombing::Bombs;
constexpr double BombFall = 0.7;

} // namespace

void Bombing::announce(Vec2 center) {
    _center = center;
    _left = Bombs;
    _announcedAt = Clock::now();
    _nextAt = _announcedAt + Countdown + BombInterval + BombFall;
}

std::vector<Vec2> Bombing::tick() {
    std::vector<Vec2> bombs;
    for (; _left > 0 && Clock::now() >= _nextAt; --_left, _nextAt += BombInterval) {
        const float margin = Vec2{Blast.width, Blast.height}.length();
        const double angle = draw(0, 2 * Pi);
        const double distance = draw(0, Radius - margin);
        bombs.push_back(
            {std::floor(_center.x + std::cos(angle) * distance), std::floor(_center.y + std::sin(angle) * distance)});
    }
    return bombs;
}

bool Bombing::isFalling() const {
    constexpr double Duration = 4;
    constexpr double Slack = 2;
    const double past = Clock::now() - _announcedAt - Countdown;
    return past > 0 && past < Duration + BombFall + Slack;
}

bool Bombing::hits(Vec2 bomb, Vec2 feet) {
    constexpr Rect Feet{-25, 0, 50, 30};
    const Vec2 apart = feet + Feet.center() - (bomb - Vec2{0, BlastBelow});
    return std::abs(apart.x) < (Blast.width + Feet.width) / 2 && std::abs(apart.y) < (Blast.height + Feet.height) / 2;
}

double Bombing::draw(double low, double high) {
    _state = (_state * 9301 + 49297) % 233280;
    return low + _state / 233280.0 * (high - low);
}

} // namespace server
