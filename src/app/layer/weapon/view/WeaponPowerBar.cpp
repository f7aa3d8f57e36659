#include "app/layer/weapon/view/WeaponPowerBar.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr float PowerHeight = 48;
constexpr float PowerFillHeight = 40;
constexpr float PowerRunTime = 0.76f;
constexpr float PowerFrameTime = 0.08f;
constexpr int SparkFrames = 9;
constexpr Color PowerColor{247, 111, 255};
constexpr Color FullPowerColor{56, 217, 0};
constexpr Color ShineColor{150, 255, 120};

std::shared_ptr<Sprite> createSpark(bool mirrored) {
    Animation flicker{.frameTime = PowerFrameTime};
    for (int i = 0; i < SparkFrames; ++i)
        flicker.frames.push_back(Pictures::get(fmt::format("#weapon_energy_e{}.png", 1 + i % 2)));
    const auto spark = Sprite::create(flicker.frames.front());
    spark->setFlippedY(mirrored);
    spark->runAction(Actions::animate(std::move(flicker)));
    return spark;
}
} // namespace

WeaponPowerBar::WeaponPowerBar(float width, float iconScale) : _width(width) {
    _body = addChild(Node::create());
    _body->addChild(NineSlice::create("#weapon_energy_bar_1.png", {width + 5, PowerHeight}));
    _fill = _body->addChild(NineSlice::create("#weapon_flash.png", {0, PowerFillHeight}),
                            {.at = Vec2{-width / 2, 0}, .anchor = Anchor::Left, .name = "fill"});
    _number = _body->addChild(UINumbericalLabel::create({.font = NumberFont, .size = 26}),
                              {.at = Vec2{8, 0}, .z = 3, .name = "number"});
    _number->setTimes(PowerRunTime, 0.02f);
    _body->addChild(Sprite::create("#weapon_energy.png"), {.at = Vec2{-width / 2, 0}, .scale = iconScale, .z = 4});
    Reset();
}

void WeaponPowerBar::SetPower(int now, int max) {
    _Keep(now, max);
    if (max <= 0) return _ShowTopLevel();
    if (_IsFull()) return _ShowUpgrade();
    _ShowNumbers();
}

void WeaponPowerBar::SetValues(int now, int max) {
    _Keep(now, max);
    if (max <= 0) return _ShowTopLevel();
    _ShowNumbers();
}

void WeaponPowerBar::AddPower(int add) {
    _now += add;
    if (_max <= 0) return _ShowTopLevel();
    using namespace Actions;
    _number->setNumber(_now);
    const float from = _fill->width();
    const float to = _FillWidth();
    _RunSparks(from, to);
    _fill->runAction(sequence(
        {tween(PowerRunTime, [this, from, to](Node&, float progress) { _SetFill(from + (to - from) * progress); }),
         call([this] {
             if (_IsFull()) _fill->setColor(FullPowerColor);
         })}));
    _Shake();
}

void WeaponPowerBar::Reset() {
    _Keep(0, 0);
    _number->setString("");
    _fill->setColor(PowerColor);
    _SetFill(0);
}

float WeaponPowerBar::_FillWidth() const {
    const float share = static_cast<float>(_now) / static_cast<float>(_max);
    return std::clamp(share, 0.f, 1.f) * _width;
}

void WeaponPowerBar::_SetFill(float width) { _fill->setSize({width, PowerFillHeight}); }

void WeaponPowerBar::_Keep(int now, int max) {
    _now = now;
    _max = max;
    _fill->stopAllActions();
    if (_upgrade) std::exchange(_upgrade, nullptr)->removeFromParent();
}

void WeaponPowerBar::_ShowNumbers() {
    _fill->setColor(_IsFull() ? FullPowerColor : PowerColor);
    _SetFill(_FillWidth());
    _number->setFormat(fmt::format("%d/{}", _max));
    _number->setNumber(_now, false);
}

void WeaponPowerBar::_ShowTopLevel() {
    _number->setString("");
    _fill->setColor(FullPowerColor);
    _SetFill(_width);
}

void WeaponPowerBar::_ShowUpgrade() {
    using namespace Actions;
    _ShowTopLevel();
    _upgrade = _body->addChild(Node::create(), 2);
    const auto shine = _upgrade->addChild(Sprite::create("#weapon_flash.png"));
    shine->setSize({36, PowerFillHeight});
    shine->setColor(ShineColor);
    const float end = _width / 2 - 18;
    shine->runAction(forever(sequence({place({-end, 0}), moveTo(1, {end, 0})})));
    shine->runAction(
        forever(sequence({callWith([](Node& node) { node.setOpacity(255); }), delay(0.8f), fadeOut(0.2f)})));
    _upgrade->addChild(label("升级", WeaponPlateText, _width - 70), Vec2{8, 0});
}

void WeaponPowerBar::_RunSparks(float from, float to) {
    const float left = -_width / 2;
    const auto sparks = _body->addChild(Node::create(), {.at = Vec2{left + from - 20, 0}, .z = 5, .name = "sparks"});
    sparks->addChild(createSpark(false), Vec2{0, 38});
    sparks->addChild(createSpark(true), Vec2{0, -38});
    for (const auto& [y, opacity] : {std::pair{0.f, 255}, {4.f, 100}}) {
        const auto glow = sparks->addChild(Sprite::create("#weapon_flash.png"), Vec2{0, y});
        glow->setSize({20, PowerFillHeight});
        glow->setOpacity(opacity);
    }
    sparks->runAction(Actions::moveTo(PowerRunTime, {left + to - 15, 0}));
}

void WeaponPowerBar::_Shake() {
    using namespace Actions;
    const Action jolt = sequence({moveTo(PowerFrameTime, {0, 4}), moveTo(PowerFrameTime, {})});
    _body->runAction(sequence({repeat(jolt, 4), call([this] { _body->removeChildByName("sparks"); })}));
}
