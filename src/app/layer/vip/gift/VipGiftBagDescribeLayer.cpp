#include "app/layer/vip/gift/VipGiftBagDescribeLayer.h"

#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"

VipGiftBagDescribeLayer::VipGiftBagDescribeLayer(const std::string& title, const std::string& text, const Rect& bag) {
    constexpr float Width = 341, Frame = 80, TitleHeight = 44, Gap = 8;
    const auto words = paragraph(ReadyText(text), {18, Palette::Ink, 0}, {Width - 50, 0});
    const Size extent{Width, words->height() + Frame};
    const auto box = NineSlice::create("#ui_task_tips_bg.png", extent);
    const auto bar = box->addChild(NineSlice::create("#ui_top_rounded_white.png", {Width - 16, TitleHeight}),
                                   Vec2{Width / 2, extent.height - 8 - TitleHeight / 2});
    bar->setColor(Palette::Gold);
    box->addChild(label(ReadyText(title), Style::Body, Width - 50), bar->position());
    box->addChild(words, Vec2{Width / 2, 14 + words->height() / 2});
    const Rect screen = Director::safeArea();
    const float x = std::clamp(bag.center().x, screen.x + Width / 2, screen.right() - Width / 2);
    addChild(box, Vec2{x, bag.top() + Gap + extent.height / 2});
}
