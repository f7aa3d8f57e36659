#include "app/layer/shop/ShopCDTimeBar.h"

#include "app/i18n/i18n.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace {
constexpr Size TimeBarSize{200, 40};

struct TimeUnit {
    int64_t seconds;
    const char* name;
};
constexpr TimeUnit TimeUnits[] = {{86400, "天"}, {3600, "小时"}, {60, "分"}, {1, "秒"}};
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
    if (seconds <= 0) return i18n::text("无倒计时");
    const TimeUnit* unit = TimeUnits;
    while (seconds < unit->seconds) ++unit;
    std::string text = std::to_string(seconds / unit->seconds) + i18n::text(unit->name);
    const int64_t rest = seconds % unit->seconds;
    if (unit->seconds == 1) return text;
    const TimeUnit& next = unit[1];
    if (rest >= next.seconds) text += " " + std::to_string(rest / next.seconds) + i18n::text(next.name);
    return text;
}
