#include "server/battle/Gas.h"

#include "engine/Clock.h"
#include "server/rules/Chance.h"

namespace server {
namespace {

struct GasStep {
    float radius;
    double rest;
    double move;
    int damage;
};

constexpr GasStep Steps[] = {
    {2600, 50, 30, 10}, {1500, 35, 25, 20}, {800, 25, 20, 35}, {350, 20, 15, 60}, {1, 15, 20, 100},
};
// The whole map lies within it.
constexpr Gas::Circle Beginning{{4000, 4000}, 5700};

} // namespace

Gas::Gas(Vec2 end, float pace, Chance& chance) : _circles{{end, Steps[std::size(Steps) - 1].radius}}, _pace(pace) {
    for (int step = std::size(Steps) - 2; step >= 0; --step) {
        const Circle& inner = _circles.front();
        const Vec2 away = Vec2::fromAngle(chance.real(0, 2 * Pi)) * (Steps[step].radius - inner.radius);
        _circles.insert(_circles.begin(), {inner.center + away * chance.real(0, 0.8f), Steps[step].radius});
    }
    _circles.insert(_circles.begin(), Beginning);
}

void Gas::begin() {
    _step = 0;
    _beganAt = Clock::now();
    _endsAt = _beganAt + Steps[0].rest / _pace;
}

bool Gas::tick() {
    const bool isOver = _step == std::ssize(Steps) - 1 && _moving;
    if (_step < 0 || Clock::now() < _endsAt || isOver) return false;
    if (_moving) ++_step;
    _moving = !_moving;
    _beganAt = Clock::now();
    _endsAt = _beganAt + (_moving ? Steps[_step].move : Steps[_step].rest) / _pace;
    return true;
}

double Gas::timeLeft() const { return std::max(0.0, _endsAt - Clock::now()); }

Gas::Circle Gas::edge() const {
    if (_step < 0) return Beginning;
    if (!_moving) return last();
    const float done = std::min(1.0, (Clock::now() - _beganAt) / (_endsAt - _beganAt));
    return {lerp(last().center, safe().center, done), last().radius + (safe().radius - last().radius) * done};
}

int Gas::damage() const { return Steps[std::max(0, _step)].damage; }

} // namespace server
