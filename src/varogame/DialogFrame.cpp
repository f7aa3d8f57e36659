#include "varogame/DialogFrame.h"

#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace DialogFrame {
namespace {
constexpr float BarHeight = 77;
constexpr float Rim = 14;
constexpr Color Wood = Color::hex(0xc98548), Blue{23, 75, 182};
} // namespace

Rect field(Size card) {
    const float top = BarMiddle + BarHeight / 2;
    return {Rim - card.width / 2, Rim - card.height / 2, card.width - 2 * Rim, card.height - top - Rim};
}

std::shared_ptr<NineSlice> create(Size size, const LocalText& title) {
    const auto card = NineSlice::create("#dialog_bg.png", size);
    card->setName("dialogCard");
    if (!title.empty()) addTitle(*card, title);
    return card;
}

void addTitle(Node& card, const LocalText& title, float fontSize, float barMiddle) {
    const Vec2 place{card.width() / 2, card.height() - barMiddle};
    card.addChild(NineSlice::create("#dialog_title_bg.png", {card.width() - 5, BarHeight}), place);
    card.addChild(label(title, {fontSize, Colors::White, 2, Colors::Black}, card.width() - 130), place);
}

std::shared_ptr<UIButton> addClose(Node& card, TapHandler onTap) {
    return addClose(card, card.size().center() - Vec2{5, 5}, std::move(onTap));
}

void addBlueField(Node& card, Size size, float y) {
    const auto add = [&card](const Rect& area, Color color) {
        card.addChild(plate(area.size(), color), area.center());
    };
    add({10, 13, card.width() - 20, card.height() - 23}, Wood); // the rim goes on up to the field
    add(Rect::around(card.size().center() + Vec2{0, y}, size), Blue);
}

void addBar(Node& card, const LocalText& title, Size size, float y, float outline, float titleDrop) {
    const Vec2 place = card.size().center() + Vec2{0, y};
    card.addChild(NineSlice::create("#dialog_title_bg.png", size), place);
    card.addChild(label(title, {Heading.size, Colors::White, outline, Colors::Black}, size.width - 160),
                  place - Vec2{0, titleDrop});
}

std::shared_ptr<UIButton> addClose(Node& card, Vec2 place, TapHandler onTap) {
    return card.addChild(ButtonFactory::pictureButton("#main_close.png", std::move(onTap)),
                         {.at = card.size().center() + place, .z = 2, .name = "close"});
}
} // namespace DialogFrame
