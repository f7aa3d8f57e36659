#include "app/trigger/Traps.h"

#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"

namespace classic::TriggerFactory {
namespace {

using namespace Actions;

constexpr float TrapFrameTime = 0.05F;

// Degrees, clockwise, by the side that the flame stands on.
float turnOf(const std::string& direction) {
    return direction == "up" ? 90 : direction == "right" ? 180 : direction == "down" ? -90 : 0;
}

} // namespace

Flame::Flame(const std::string& direction)
    : _direction(direction), _flame(addChild(Sprite::create("#trigger_flame_1.png"), {.anchor = Anchor::Left})) {
    addChild(Sprite::create("#trigger_flame_base.png"), {.anchor = Anchor::Left});
    setRotation(turnOf(direction));
    _triggerSize = _flame->size() * 0.5F;
    _flame->setVisible(false);
}

Rect Flame::getTriggerBox() const {
    const auto [length, width] = _triggerSize;
    const Vec2 at = position();
    if (_direction == "up") return {at.x - width / 2, at.y - length, width, length};
    if (_direction == "down") return {at.x - width / 2, at.y, width, length};
    return {_direction == "right" ? at.x - length : at.x, at.y - width / 2, length, width};
}

void Flame::activate() {
    _isActivate = true;
    _flame->setVisible(true);
    playOnce(*_flame, "trigger_flame", TrapFrameTime, [this] { inactivation(); });
}

void Flame::inactivation() {
    BaseTrigger::inactivation();
    _flame->setVisible(false);
}

Lava::Lava() : _eruption(Sprite::create("#trigger_lava_1.png")) {
    addChild(Sprite::create("#trigger_lava_base.png"));
    addChild(_eruption, {.anchor = Anchor::Bottom});
    _triggerSize = {_eruption->size().width - 100, _eruption->size().height / 2};
    _eruption->setVisible(false);
}

Rect Lava::getTriggerBox() const { return {position() - Vec2{_triggerSize.width / 2, 50}, _triggerSize}; }

void Lava::activate() {
    _isActivate = true;
    _eruption->setVisible(true);
    playOnce(*_eruption, "trigger_lava", TrapFrameTime, [this] { inactivation(); });
}

void Lava::inactivation() {
    BaseTrigger::inactivation();
    _eruption->stopAllActions();
    _eruption->setVisible(false);
}

MapTrap::MapTrap() : _jaws(addChild(Sprite::create("#trigger_maptrap_base.png"))) {
    _isActivate = true;
    _triggerSize = _jaws->size();
}

void MapTrap::activate() {
    _isActivate = false;
    playEffect(localSound("effect_trap_maptrap"));
    playOnce(*_jaws, "trigger_maptrap", 0.04F, [this] { inactivation(); });
}

void MapTrap::inactivation() {
    BaseTrigger::inactivation();
    setVisible(false);
}

Spikeweed::Spikeweed() : _spikes(addChild(Sprite::create("#trigger_spikeweed_base.png"), {.anchor = Anchor::Bottom})) {
    _triggerSize = {_spikes->size().width, 30};
}

Rect Spikeweed::getTriggerBox() const { return {position() - Vec2{_triggerSize.width / 2, 0}, _triggerSize}; }

void Spikeweed::activate() {
    _isActivate = true;
    playEffect(localSound("spikeweed"));
    playOnce(*_spikes, "trigger_spikeweed", TrapFrameTime, [this] { inactivation(); });
}

void Spikeweed::inactivation() {
    BaseTrigger::inactivation();
    _spikes->stopAllActions();
}

Venom::Venom() : _pool(addChild(Sprite::create("#trigger_venom_1.png"))) {
    _triggerSize = {_pool->size().width * 0.67F, _pool->size().height * 0.9F};
    activate();
}

void Venom::activate() {
    // If the server activates the pool again, it just goes on bubbling.
    if (std::exchange(_isActivate, true)) return;
    loopRun(*_pool, "trigger_venom", TrapFrameTime);
}

Saw::Saw(std::string_view kind, Vec2 anchor, Vec2 start, const TrapRecord& trap, Vec2 direction)
    : _blade(addChild(Sprite::create(fmt::format("#trigger_saw_{}_1.png", kind)), {.at = start, .anchor = anchor})),
      _start(start) {
    _triggerSize = _blade->size();
    _way = {direction.x * (trap.box.width - _triggerSize.width), direction.y * (trap.box.height - _triggerSize.height)};
    loopRun(*_blade, fmt::format("trigger_saw_{}", kind), TrapFrameTime);
}

Rect Saw::getTriggerBox() const {
    const Vec2 run = _blade->position() - _start;
    return {position() + run - Vec2{_blade->anchor().x * _triggerSize.width, 0}, _triggerSize};
}

void Saw::activate() {
    _isActivate = true;
    _blade->stopAction(_run);
    _blade->setPosition(_start);
    _run = _blade->runAction(sequence({moveTo(1, _start + _way), delay(1), moveTo(1, _start)}));
}

void Saw::inactivation() {
    BaseTrigger::inactivation();
    _blade->stopAction(_run);
}

SawHorizontal::SawHorizontal(const TrapRecord& trap) : Saw("h", Anchor::BottomLeft, {0, 3}, trap, {1, 0}) {
    addChild(NineSlice::create("#trigger_saw_h_base.png", {trap.box.width, 10}, {10, 3, 20, 3}),
             {.anchor = Anchor::BottomLeft, .z = -1});
}

SawVertical::SawVertical(const TrapRecord& trap) : Saw("v", Anchor::Bottom, {}, trap, {0, 1}) {
    addChild(NineSlice::create("#trigger_saw_v_base.png", {10, trap.box.height}, {3, 10, 3, 20}),
             {.anchor = Anchor::Bottom, .z = -1});
}

} // namespace classic::TriggerFactory
