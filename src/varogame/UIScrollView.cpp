#include "varogame/UIScrollView.h"

#include "engine/ColorRect.h"

namespace {
constexpr float BarWidth = 6;
constexpr float BarInset = 3;
constexpr float ShortestBar = 24;
} // namespace

std::shared_ptr<UIScrollView> UIScrollView::create(Size size, std::shared_ptr<Node> background) {
    return std::make_shared<UIScrollView>(size, std::move(background));
}

UIScrollView::UIScrollView(Size size, std::shared_ptr<Node> background) : ScrollView(size) {
    if (background) addChild(std::move(background), {.at = size.center(), .anchor = Anchor::Center, .z = -1});
    _barBg = addChild(ColorRect::create({0, 0, 0, 80}, {}), 1);
    _bar = _barBg->addChild(ColorRect::create({255, 255, 255, 170}, {}));
    UIScrollView::scrolled();
}

void UIScrollView::addContent(std::shared_ptr<Node> content) {
    setContent(std::move(content));
    scrolled();
}

void UIScrollView::scrolled() {
    _barBg->setVisible(maxDistance() > 0);
    if (!_barBg->isVisible()) return;
    const float track = height() - 2 * BarInset;
    _barBg->setSize({BarWidth, track});
    _barBg->setPosition({width() - BarWidth - BarInset, BarInset});
    _bar->setSize({BarWidth, std::max(ShortestBar, track * height() / container().height())});
    _bar->setY((track - _bar->height()) * (1 - std::clamp(distance() / maxDistance(), 0.f, 1.f)));
}
