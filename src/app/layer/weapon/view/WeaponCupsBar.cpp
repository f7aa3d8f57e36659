#include "app/layer/weapon/view/WeaponCupsBar.h"

#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr float CupsRunTime = 0.3f;
constexpr float NarrowestCups = 7;
constexpr float TrophyHeight = 36;
} // namespace

WeaponCupsBar::WeaponCupsBar(float width) : _width(width) {
    _track = addChild(NineSlice::create("#weapon_cup_bar_2.png", {width, Height}), {.anchor = Anchor::Left});
    _fill = addChild(NineSlice::create("#weapon_cup_bar_1.png", {0, Height}), {.anchor = Anchor::Left, .name = "fill"});
    const auto trophy = addChild(Sprite::create("#main_honor_trophy.png"),
                                 {.at = Vec2{width / 2 - 4, 0}, .anchor = Anchor::Right, .z = 2});
    trophy->setScale(TrophyHeight / trophy->height());
    _number = addChild(UINumbericalLabel::create({.font = NumberFont, .size = 26}),
                       {.at = Vec2{width / 2 + 2, 0}, .anchor = Anchor::Left, .z = 2, .name = "number"});
    _number->setTimes(CupsRunTime, 0.02f);
    _number->shrinkToWidth(width / 2 - 12);
}

void WeaponCupsBar::HideMax() {
    _hideMax = true;
    _number->setFormat("%d");
}

void WeaponCupsBar::SetWidth(float width) {
    _width = width;
    _track->setSize({width, Height});
}

void WeaponCupsBar::SetCups(int cups, int min, int max, bool run) {
    _SetBounds(min, max);
    _SetFill(_WidthOf(cups));
    _number->setNumber(cups, run);
}

void WeaponCupsBar::RunCupsTo(int cups, int min, int max, float delay, std::function<void()> rise,
                              std::function<void()> fall) {
    const bool rises = cups >= _max;
    if (!rises && cups >= _min) {
        _number->setNumber(cups);
        return _RunFill(_WidthOf(cups));
    }
    _number->setNumber(rises ? _max : _min);
    const auto goOn = [this, cups, min, max, rises] {
        _SetBounds(min, max);
        _SetFill(rises ? 0 : _width);
        _number->setNumber(cups);
        _RunFill(_WidthOf(cups));
    };
    _RunFill(rises ? _width : 0, [this, delay, goOn, told = rises ? std::move(rise) : std::move(fall)] {
        if (told) told();
        after(delay, goOn);
    });
}

float WeaponCupsBar::_WidthOf(int cups) const {
    const float share = _max == _min ? 1 : static_cast<float>(cups - _min) / static_cast<float>(_max - _min);
    const float width = std::clamp(share, 0.f, 1.f) * _width;
    return width > 0 ? std::max(width, NarrowestCups) : 0;
}

void WeaponCupsBar::_SetFill(float width) { _fill->setSize({width, Height}); }

void WeaponCupsBar::_RunFill(float width, std::function<void()> done) {
    using namespace Actions;
    const auto grow = [this, from = _fill->width(), width](Node&, float progress) {
        _SetFill(from + (width - from) * progress);
    };
    _fill->stopAllActions();
    _fill->runAction(sequence({tween(CupsRunTime, grow), call([done = std::move(done)] {
                                   if (done) done();
                               })}));
}

void WeaponCupsBar::_SetBounds(int min, int max) {
    _min = min;
    _max = max;
    if (!_hideMax) _number->setFormat(fmt::format("%d/{}", max));
}
