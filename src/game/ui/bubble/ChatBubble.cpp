#include "game/ui/bubble/ChatBubble.h"

#include "engine/Actions.h"
#include "varogame/NewlineByCount.h"
#include "varogame/Plate.h"
#include "varogame/UILanguageLabel.h"

namespace {
constexpr Size EmptyBubble{191, 35};
constexpr float BubbleMargin = 5;
constexpr int LineUnits = 16;
constexpr float ShowTime = 3.5f, MoveTime = 0.25f, FadeTime = 0.2f;
constexpr int BubbleShade = 153; // of 255
} // namespace

ChatBubble::ChatBubble() {
    setCascadeOpacity(true);
    _panel = addChild(plate(EmptyBubble, Colors::Black.withAlpha(BubbleShade)), {.anchor = Anchor::Center});
    _panel->setCascadeColor(true);
    _panel->setCascadeOpacity(true);
    _panel->addChild(Sprite::create("#pb_chat_quick_arrow.png"),
                     {.at = Vec2{EmptyBubble.width / 2, 2}, .anchor = Anchor::Top});
    _label = addChild(
        UILanguageLabel::create(
            {.size = 18, .align = Align::Center, .valign = VAlign::Center, .dimensions = {EmptyBubble.width, 0}}),
        {.anchor = Anchor::Center});
}

float ChatBubble::Height() const { return _panel->height(); }

void ChatBubble::SetData(const ChatBubbleRecord& data) {
    using namespace Actions;
    _data = data;
    ShowStart();
    setOpacity(0);
    runAction(sequence({delay(MoveTime / 2), fadeIn(FadeTime)}));
    setPosition({0, Height() / 2});
}

void ChatBubble::ShowStart() {
    _SetText(_data.text);
    stopAction(_showing);
    _showing = after(ShowTime, [this] { ShowEnd(); });
}

void ChatBubble::_SetText(const std::string& text) {
    _label->setMyString(newlineByCount(text, LineUnits));
    _panel->setSize({EmptyBubble.width, _label->height() + 2 * BubbleMargin});
}

bool ChatBubble::ShowEnd() {
    using namespace Actions;
    if (std::exchange(_isEnd, true)) return false;
    stopAction(_showing);
    const auto end = [this] {
        if (_endCallFunc) _endCallFunc(_data);
    };
    runAction(sequence({fadeOut(FadeTime), call(end), removeSelf()}));
    return true;
}

void ChatBubble::MoveTo(float newY) {
    if (position().y == newY) return;
    stopAction(_move);
    _move = runAction(Actions::moveTo(MoveTime, {0, newY}));
}
