#include "server/battle/Bombing.h"

#include "engine/Clock.h"
#include "game/tables/RoomRandom.h"

namespace server {
namespace {

constexpr Size Blast{320, 100};
constexpr float BlastBelow = 70;
constexpr double BombInterval = 4.0 / Bombing::Bombs;
constexpr double BombFall = 0.7;

} // namespace

void Bombing::announce(Vec2 center) {
    _center = center;
    _announcedAt = Clock::now();
    _roomId ? drawByRoom() : drawInTurn();
}

void Bombing::drawInTurn() {
    for (int i = 1; i <= Bombs; ++i) {
        const float margin = Vec2{Blast.width, Blast.height}.length();
        const double angle = draw(0, 2 * Pi);
        const double distance = draw(0, Radius - margin);
        _bombs.push_back(
            {{std::floor(_center.x + std::cos(angle) * distance), std::floor(_center.y + std::sin(angle) * distance)},
             _announcedAt + Countdown + i * BombInterval + BombFall});
    }
}

void Bombing::drawByRoom() {
    constexpr float Margin = 50;
    constexpr double Fall = 0.37;
    classic::RoomRandom random(*_roomId);
    const auto along = [&random](float middle) {
        const int low = static_cast<int>(std::floor(middle - Radius + Margin));
        return random.draw(low, static_cast<int>(std::floor(middle + Radius - Margin)));
    };
    for (int i = 0; i < Bombs; ++i) {
        const int x = along(_center.x);
        const int y = along(_center.y);
        _bombs.push_back({{x, y}, _announcedAt + Countdown + random.draw(50, 4200) / 1000.0 + Fall});
    }
}

std::vector<Vec2> Bombing::tick() {
    std::vector<Vec2> landed;
    std::erase_if(_bombs, [&landed](const Bomb& bomb) {
        if (Clock::now() < bomb.fallsAt) return false;
        landed.push_back(bomb.at);
        return true;
    });
    return landed;
}

bool Bombing::isFalling() const {
    constexpr double Duration = 4;
    constexpr double Slack = 2;
    const double past = Clock::now() - _announcedAt - Countdown;
    return past > 0 && past < Duration + BombFall + Slack;
}

bool Bombing::hits(Vec2 bomb, Vec2 feet) const {
    constexpr Rect Feet{-25, 0, 50, 30};
    constexpr Rect ByRoom{-125, 10, 250, 90};
    if (_roomId) return ByRoom.contains(feet - bomb);
    const Vec2 apart = feet + Feet.center() - (bomb - Vec2{0, BlastBelow});
    return std::abs(apart.x) < (Blast.width + Feet.width) / 2 && std::abs(apart.y) < (Blast.height + Feet.height) / 2;
}

double Bombing::draw(double low, double high) {
    _state = (_state * 9301 + 49297) % 233280;
    return low + _state / 233280.0 * (high - low);
}

} // namespace server
