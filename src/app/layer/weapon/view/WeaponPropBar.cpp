#include "app/layer/weapon/view/WeaponPropBar.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "engine/NineSlice.h"

namespace {
constexpr Size GaugeSize{151, 40};
constexpr float GaugeX = WeaponRowSize.width - GaugeSize.width;

std::shared_ptr<NineSlice> addGaugeFill(Node& parent, Color color, std::string_view name) {
    const auto fill = parent.addChild(NineSlice::create("#weapon_gauge.png", {0, GaugeSize.height}),
                                      {.at = Vec2{GaugeX, 0}, .anchor = Anchor::BottomLeft, .name = name});
    fill->setColor(color);
    return fill;
}

void fillGauge(NineSlice& fill, float percent) {
    fill.setSize({GaugeSize.width * std::clamp(percent / 100, 0.f, 1.f), GaugeSize.height});
}
} // namespace

WeaponPropBar::WeaponPropBar(bool isUpgrade) {
    setSize(WeaponRowSize);
    setAnchor(Anchor::Center);
    addGaugeFill(*this, Palette::Ink, "track")->setSize(GaugeSize);
    if (isUpgrade) _nextFill = addGaugeFill(*this, {0, 255, 42}, "next");
    _fill = addGaugeFill(*this, {255, 138, 0}, "fill");
    addChild(NineSlice::create("#base_rect.png", GaugeSize), {.at = Vec2{GaugeX, 0}, .anchor = Anchor::BottomLeft});
}

void WeaponPropBar::SetTitle(const LocalText& title) {
    if (_row) _row->removeFromParent();
    _row = addChild(CreateWeaponRow(title, GaugeX - 24), {.anchor = Anchor::BottomLeft, .z = -1});
}

void WeaponPropBar::SetProgress(float value) { fillGauge(*_fill, value); }

void WeaponPropBar::SetProgressAndNext(float current, float next) {
    SetProgress(current);
    if (_nextFill) fillGauge(*_nextFill, next);
}
