#include "varogame/DialogFrame.h"

#include "varogame/ButtonFactory.h"

namespace DialogFrame {
namespace {
constexpr float BarHeight = 77;
constexpr float Rim = 14;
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
    return card.addChild(ButtonFactory::pictureButton("#main_close.png", std::move(onTap)),
                         {.at = Vec2{card.width() - 5, card.height() - 5}, .z = 2, .name = "close"});
}
} // namespace DialogFrame
