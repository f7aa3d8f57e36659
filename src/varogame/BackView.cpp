#include "varogame/BackView.h"

#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr Size PlateSize{263, BackView::Height};
constexpr Color BarColor = Palette::Midnight.withAlpha(150);
constexpr float ArrowX = 40;
constexpr float TitleX = 76;
constexpr float TitleWidth = 150;
} // namespace

std::shared_ptr<BackView> BackView::create(const LocalText& title, TapHandler onBack) {
    return std::make_shared<BackView>(title, std::move(onBack));
}

BackView::BackView(const LocalText& title, TapHandler onBack) {
    const Size screen = Director::size();
    const float top = screen.height;
    addChild(ColorRect::create(BarColor, {screen.width, Height}), Vec2{0, top - Height});

    const auto plate = Sprite::create("#view_back.png");
    plate->setSize(PlateSize);
    plate->addChild(Sprite::create("#back.png"), Vec2{ArrowX, Height / 2});
    _title = plate->addChild(label(title, {40, Colors::White, 3, Colors::Black}, TitleWidth),
                             {.at = Vec2{TitleX, Height / 2}, .anchor = Anchor::Left});
    // Drawn at its real size a long title stays crisp, with an outline that shrinks with it.
    _title->enableOutline(Colors::Black, 3 * _title->shownFontSize() / _title->fontSize());

    _button = addChild(UIButton::create(std::move(onBack)),
                       {.at = Vec2{Director::safeArea().x, top}, .anchor = Anchor::TopLeft, .name = "back"});
    _button->initNode(plate);
}
