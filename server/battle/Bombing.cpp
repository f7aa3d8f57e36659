#include "server/battle/Bombing.h"

#include "engine/Clock.h"
#include "game/tables/RoomRandom.h"

namespace server {
namespace {

constexpr double BombInterval = double(BattleBombs::Spread) / Bombing::Bombs;

} // namespace

void Bombing::announce(Vec2 center) {
    _center = center;
    _announcedAt = Clock::now();
    _roomId ? drawByRoom() : drawInTurn();
}

void Bombing::drawInTurn() {
    for (int i = 1; i <= Bombs; ++i) {
        _bombs.push_back(
            {_draws.next(_center, Radius), _announcedAt + Countdown + i * BombInterval + BattleBombs::FallTime});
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
    constexpr double Slack = 2;
    const double past = Clock::now() - _announcedAt - Countdown;
    return past > 0 && past < BattleBombs::Spread + BattleBombs::FallTime + Slack;
}

bool Bombing::hits(Vec2 bomb, Vec2 feet) const {
    constexpr Rect ByRoom{-125, 10, 250, 90};
    return _roomId ? ByRoom.contains(feet - bomb) : BattleBombs::hits(bomb, feet);
}

} // namespace server
