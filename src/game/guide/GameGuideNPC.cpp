#include "game/guide/GameGuideNPC.h"

#include "engine/NineSlice.h"
#include "varogame/RichLabel.h"

namespace {
constexpr float BubbleWidth = 282;
constexpr float LeastHeight = 134;
constexpr float Margins = 40; // above and below the text
constexpr float TextLeft = -95;
constexpr Rect BubbleCentre{45, 105, 15, 15};
constexpr Vec2 BubblePlace{BubbleWidth / 2 + 62, 6};
constexpr Color TextColor{31, 96, 152};
} // namespace

std::shared_ptr<GameGuideNPC> GameGuideNPC::Create(const LocalText& text) {
    return std::make_shared<GameGuideNPC>(text);
}

GameGuideNPC::GameGuideNPC(const LocalText& text) : _text(text.resolve()) {
    addChild(Sprite::create("#ggs_npc.png"));
    _bubble = addChild(Node::create(), BubblePlace);
    _bg = _bubble->addChild(NineSlice::create("#ggs_bubble.png", {BubbleWidth, 200}, BubbleCentre));
    _descLabel =
        _bubble->addChild(RichLabel::create({.text = _text, .fontSize = 24, .fontColor = TextColor, .maxWidth = 216}),
                          {.anchor = Anchor::TopLeft});
    _Fit();
}

void GameGuideNPC::SetText(const LocalText& text) {
    std::string resolved = text.resolve();
    if (resolved == _text) return;
    _text = std::move(resolved);
    _descLabel->setString(_text);
    _Fit();
}

// The upper edge stays where it is: a long text makes the bubble grow downwards.
void GameGuideNPC::_Fit() {
    const float textHeight = _descLabel->height();
    const float height = std::max(textHeight + Margins, LeastHeight);
    const float drop = (height - LeastHeight) / 2;
    _bg->setSize({BubbleWidth, height});
    _bg->setPosition({0, -drop});
    _descLabel->setPosition({TextLeft, textHeight / 2 - drop});
}

void GameGuideNPC::Left() {
    _bg->setFlippedX(true);
    _bubble->setPosition({-BubblePlace.x, BubblePlace.y});
}

void GameGuideNPC::PlayAnimation(float wordpersec, std::function<void()> callFunc) {
    _descLabel->playAnimation(wordpersec, std::move(callFunc));
}

void GameGuideNPC::OffsetLabel(Vec2 pos) { _descLabel->setPosition(_descLabel->position() + pos); }
