#include "game/tables/BattleBombs.h"

#include <numbers>

#include "game/GameConfig.h"

// The order and precision of these random numbers are fixed: the server calculates the same places.
Vec2 BattleBombs::next(Vec2 center, float radius) {
    // The bombs keep a distance from the area's edge: the diagonal of a blast. If the area is smaller than that, they
    // fall on the other side of its center, for all players alike.
    const double margin = std::hypot(BlastSize.width, BlastSize.height);
    const double angle = _Uniform(0, 2 * std::numbers::pi);
    const double distance = _Uniform(0, radius - margin);
    return {std::floor(center.x + std::cos(angle) * distance), std::floor(center.y + std::sin(angle) * distance)};
}

bool BattleBombs::hits(Vec2 bomb, Vec2 feet) {
    constexpr Rect Player{-25, 0, 50, 30}; // around the feet
    return Rect{feet + Player.origin(), Player.size()}.intersects(
        Rect::around(bomb - Vec2{0, BlastBelowBomb}, BlastSize));
}

double BattleBombs::_Uniform(double min, double max) {
    constexpr int64_t Factor = 9301, Summand = 49297, Modulus = 233280;
    if (_state == 0) _state = G_GAME_CONFIG::RANDOM_SEED;
    _state = (_state * Factor + Summand) % Modulus;
    return min + static_cast<double>(_state) / Modulus * (max - min);
}
