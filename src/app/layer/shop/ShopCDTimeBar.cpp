#include "app/layer/shop/ShopCDTimeBar.h"

#include "app/i18n/i18n.h"
#include "app/utility/TimeTexts.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace {
constexpr Size TimeBarSize{200, 40};
} // namespace

ShopCDTimeBar::ShopCDTimeBar() {
    setSize(TimeBarSize);
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#shop_time_bg.png", TimeBarSize), TimeBarSize.center());
    addChild(Sprite::create("#shop_time.png"), Vec2{8, TimeBarSize.height / 2});
    _label = addChild(label("", Style::Body, TimeBarSize.width - 50), TimeBarSize.center() + Vec2{10, 0});
}

void ShopCDTimeBar::Run(int64_t endTime) {
    _endTime = endTime;
    stopAllActions();
    refresh();
    every(1, [this] { refresh(); });
}

void ShopCDTimeBar::refresh() {
    const int64_t left = _endTime - Clock::nowSeconds();
    _label->setString(getLabelStrBy(left));
    if (left > 0) return;
    stopAllActions();
    if (const auto onEnd = std::exchange(_onEnd, {})) onEnd();
}

std::string ShopCDTimeBar::getLabelStrBy(int64_t seconds) {
    return seconds > 0 ? timeInUnits(seconds, 2) : i18n::text("无倒计时");
}
