#include "game/ui/game/grow/GrowUpCards.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Color NameColor = Color::hex(0xc2561a);
constexpr Color Shaded{150, 150, 165};
constexpr float Spacing = 304;
constexpr float DealInterval = 0.08f;
// A thumb that is still tapping the attack button must not choose.
constexpr float DealTime = 0.5f;

std::shared_ptr<Node> face(const GrowUpOffer& offer) {
    const ItemTextInfo texts = i18n::GrowUp(offer.id);
    const auto card = Sprite::create("#game_card.png");
    card->setCascadeColor(true);
    const float middle = card->width() / 2;
    card->addChild(Sprite::create(fmt::format("#game_grow_ic{}.png", offer.type)), Vec2{middle, 284});
    card->addChild(UILanguageLabel::create({.text = ReadyText(texts.name), .size = 31, .color = NameColor}),
                   Vec2{middle, 168})
        ->shrinkToWidth(226);
    card->addChild(UILanguageLabel::create({.text = ReadyText(texts.description),
                                            .size = 22,
                                            .color = Palette::Ink,
                                            .align = Align::Center,
                                            .valign = VAlign::Center,
                                            .dimensions = {216, 112}}),
                   Vec2{middle, 86});
    return card;
}

void addKey(UIButton& card, int index, const std::function<void(int index)>& onTap) {
    constexpr std::array Keys{Key::One, Key::Two, Key::Three};
    if (index >= static_cast<int>(Keys.size())) return;
    DesktopKeys::AddShortcut(card, Keys[index], {card.width() / 2, 8}, [&card, index, onTap] {
        if (card.isEnabled()) onTap(index);
    });
}
} // namespace

GrowUpCards::GrowUpCards(const GrowUpOffers& offers, std::function<void(int index)> onTap) {
    const int count = static_cast<int>(offers.size());
    for (int i = 0; i < count; ++i) {
        Card card{.node = addChild(Node::create(), Vec2{(i - (count - 1) / 2.f) * Spacing, 0})};
        card.glow = card.node->addChild(Sprite::create("#game_card_glow.png"));
        card.glow->setVisible(false);
        card.button = card.node->addChild(ButtonFactory::faceButton(face(offers[i]), [onTap, i] { onTap(i); }));
        card.button->setName(fmt::format("card{}", i));
        addKey(*card.button, i, onTap);
        DungeonLook::popIn(*card.node, 0.1f + i * DealInterval);
        _cards.push_back(card);
    }
    setScale(std::min(1.f, (Director::size().width - 40) / (std::max(count, 1) * Spacing)));
    playEffect("music/growup_popup.mp3");
    SetEnabled(false);
    after(DealTime, [this] { SetEnabled(true); });
}

void GrowUpCards::Highlight(std::optional<int> index) {
    for (int i = 0; const Card& card : _cards) {
        const bool isLit = index == i++;
        card.glow->setVisible(isLit);
        card.button->setColor(isLit || !index ? Colors::White : Shaded);
    }
}

void GrowUpCards::SetEnabled(bool enabled) {
    for (const Card& card : _cards) card.button->setEnabled(enabled);
}
