#include "server/battle/Gas.h"

#include "engine/Clock.h"
#include "server/rules/Chance.h"

namespace server {
Gas::Gas(const Plan& plan, Vec2 end, float pace, Chance& chance)
    : _plan(plan), _circles{{end, plan.steps.back().radius}}, _pace(pace) {
    for (int step = std::ssize(plan.steps) - 2; step >= 0; --step) {
        const Circle& inner = _circles.front();
        const Vec2 away = Vec2::fromAngle(chance.real(0, 2 * Pi)) * (plan.steps[step].radius - inner.radius);
        _circles.insert(_circles.begin(), {inner.center + away * chance.real(0, 0.8f), plan.steps[step].radius});
    }
    _circles.insert(_circles.begin(), plan.beginning);
}

void Gas::begin() {
    _step = 0;
    _beganAt = Clock::now();
    _endsAt = _beganAt + _plan.steps[0].rest / _pace;
}

bool Gas::tick() {
    const bool isOver = _step == std::ssize(_plan.steps) - 1 && _moving;
    if (_step < 0 || Clock::now() < _endsAt || isOver) return false;
    if (_moving) ++_step;
    _moving = !_moving;
    _beganAt = Clock::now();
    _endsAt = _beganAt + (_moving ? _plan.steps[_step].move : _plan.steps[_step].rest) / _pace;
    return true;
}

double Gas::timeLeft() const { return std::max(0.0, _endsAt - Clock::now()); }

Gas::Circle Gas::edge() const {
    if (_step < 0) return _plan.beginning;
    if (!_moving) return last();
    const float done = std::min(1.0, (Clock::now() - _beganAt) / (_endsAt - _beganAt));
    return {lerp(last().center, safe().center, done), last().radius + (safe().radius - last().radius) * done};
}

int Gas::damage() const { return _plan.steps[std::max(0, _step)].damage; }

} // namespace server
