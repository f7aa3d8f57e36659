#include "server/classic/Traps.h"

#include <utility>

#include "engine/Clock.h"

namespace server {
namespace {

constexpr Traps::Kind TrapKinds[] = {
    {"flame", 90, 4, false},  {"lava", 110, 6, false}, {"spikeweed", 70, 5, false},
    {"maptrap", 60, 0, true}, {"venom", 40, 0, false}, {"saw", 100, 4, false},
};

} // namespace

const Traps::Kind* Traps::kindOf(const std::string& name) {
    const auto kind = std::ranges::find(TrapKinds, std::string_view(name).substr(0, name.find('_')), &Kind::name);
    return kind == std::end(TrapKinds) ? nullptr : kind;
}

std::vector<std::string> Traps::tick(const std::vector<Vec2>& players) {
    constexpr float InSight = 1400;
    constexpr double Stagger = 0.7; // so that neighbors don't go off together
    const double now = Clock::now();
    const double before = std::exchange(_lastTick, now);
    std::vector<std::string> due;
    for (size_t i = 0; i < _traps.size(); ++i) {
        const Kind* kind = kindOf(_traps[i].name);
        if (!kind || kind->pace == 0) continue;
        const double shift = Stagger * i;
        if (std::floor((now + shift) / kind->pace) == std::floor((before + shift) / kind->pace)) continue;
        const Vec2 middle = _traps[i].box.center();
        if (std::ranges::any_of(players, [&](Vec2 at) { return at.distanceTo(middle) < InSight; }))
            due.push_back(_traps[i].name);
    }
    return due;
}

const Traps::Kind* Traps::touch(const std::string& name, int64_t userId, Vec2 at) {
    // Flames reach far out of their box.
    constexpr float Reach = 520;
    constexpr double Pause = 1.5;
    const auto trap = std::ranges::find(_traps, name, &classic::TrapRecord::name);
    const Kind* kind = trap == _traps.end() ? nullptr : kindOf(name);
    if (!kind || !trap->box.grown(Reach).contains(at) || _sprung.contains(name)) return nullptr;
    const auto [last, isFirst] = _touched.try_emplace({name, userId}, Clock::now());
    if (!isFirst && Clock::now() - last->second < Pause) return nullptr;
    last->second = Clock::now();
    if (kind->holds) _sprung.insert(name);
    return kind;
}

} // namespace server
