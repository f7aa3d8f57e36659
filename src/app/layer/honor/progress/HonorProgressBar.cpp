#include "app/layer/honor/progress/HonorProgressBar.h"

#include "engine/ColorRect.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr float Height = 38, FillHeight = 26, Inset = 5;
constexpr float TagDrop = 159;
constexpr Size TagSize{145, 88};
// The bar is drawn as if the first reward needed this many cups.
constexpr int FirstCups = 5;
} // namespace

HonorProgressBar::HonorProgressBar()
    : _data(HonorItemListInstance()), _width(static_cast<float>(std::max(_data.Count(), 1) - 1) * Step + 2 * Margin) {
    const Placement fromLeft{.at = Vec2{Inset, 0}, .anchor = Anchor::Left};
    addChild(NineSlice::create("#honor_bar.png", {_width, Height}), {.anchor = Anchor::Left});
    _heightBar = addChild(NineSlice::create("#honor_fill_high.png"), fromLeft);
    _heightBar->setOpacity(153);
    _bar = addChild(NineSlice::create("#honor_fill.png"), fromLeft);
    _tag = addChild(Node::create(), {.z = 2});
    const auto line = _tag->addChild(ColorRect::create(Palette::Gold), Vec2{-2, TagSize.height / 2});
    line->setSize({4, TagDrop - TagSize.height / 2});
    _box = _tag->addChild(NineSlice::create("#honor_box_1.png", TagSize));
    SetExp();
}

const Node& HonorProgressBar::Sign() const { return *_box; }

// The first reward's point is a little further on.
float HonorProgressBar::_PointOf(int index) const {
    return index == 1 ? Margin + 15 : Margin + static_cast<float>(index - 1) * Step;
}

float HonorProgressBar::_EndOf(int cups) const {
    const auto reached = _data.GetItemByExp(cups);
    if (!reached) return static_cast<float>(cups) / FirstCups * _PointOf(1);
    const auto next = _data.GetNextItem(*reached);
    const float from = _PointOf(reached->Index());
    const float to = next ? _PointOf(next->Index()) : _width;
    const int nextCups = next ? next->Cups() : HonorRankListInstance().Max()->exp;
    const int section = std::max(nextCups - reached->Cups(), 1);
    return from + static_cast<float>(cups - reached->Cups()) / static_cast<float>(section) * (to - from);
}

void HonorProgressBar::_Fill(NineSlice& bar, int cups, int most) const {
    const float end = cups >= most ? _width - Inset : _EndOf(cups);
    bar.setVisible(cups > 0);
    bar.setSize({std::clamp(end - Inset, 14.f, _width - 2 * Inset), FillHeight});
}

void HonorProgressBar::SetExp() {
    const int cups = _data.Exp();
    const HonorLevel* max = HonorRankListInstance().Max();
    if (!max) {
        logError("max == nil");
        _bar->setVisible(false);
        _heightBar->setVisible(false);
    } else {
        _Fill(*_bar, cups, max->exp);
        _Fill(*_heightBar, _data.HeightExp() > cups ? _data.HeightExp() : 0, max->exp);
    }
    _PlaceTag(_bar->isVisible() ? Inset + _bar->width() : Inset);
}

// The line is under the end of the player's cups, and the box stays within the bar's ends.
void HonorProgressBar::_PlaceTag(float end) {
    _tag->removeChildByName("cups");
    const auto cup = fit(Sprite::create("#main_honor_trophy.png"), {52, 52});
    cup->setRotation(-15);
    const auto cups = row({cup, label(_data.Exp(), Style::Heading)}, 6);
    const float width = std::max(cups->width() + 20, TagSize.width);
    const Vec2 aside{std::max(0.f, width / 2 - end), 0};
    _box->setSize({width, TagSize.height});
    _box->setPosition(aside);
    _tag->addChild(cups, {.at = aside, .anchor = Anchor::Center, .name = "cups"});
    _tag->setPosition({end, -TagDrop});
}
