#include "game/ui/battle/info/BattleKillFeed.h"

#include "engine/Actions.h"
#include "game/utility/Display.h"
#include "varogame/Look.h"

using namespace Actions;

namespace {
constexpr size_t FeedLines = 4;
constexpr float FeedSpacing = 25;
constexpr float SmallestName = 14;
constexpr float SlideTime = 0.3f;
constexpr Color VerbColor{249, 29, 29};
} // namespace

void BattleKillFeed::Show(const std::string& left, const std::string& center, const std::string& right) {
    if (_lines.size() == FeedLines) {
        if (_lines.back()) _lines.back()->removeFromParent();
        _lines.pop_back();
    }
    for (const auto& line : _lines) {
        if (line) line->runAction(moveBy(0.2f, {0, -FeedSpacing}));
    }

    const auto line = addChild(Node::create());
    float width = 0;
    const auto add = [&](const std::string& text, Color color) {
        const auto words = line->addChild(label(ReadyText(text), {_fontSize, color}, _nameWidth),
                                          {.at = Vec2{-width, 0}, .anchor = Anchor::Right});
        words->runAction(sequence({delay(2), fadeOut(4)}));
        width += words->width();
    };
    const auto nameOf = [this](const std::string& name) {
        return G_Utility::CheckStringWidth(name, SmallestName, _nameWidth).value_or(name);
    };
    add(" " + nameOf(right), Colors::White);
    add(" " + center, VerbColor);
    add(nameOf(left), Colors::White);

    line->setX(width);
    line->runAction(ease(Ease::SineOut, moveBy(SlideTime, {-width, 0})));
    line->runAction(sequence({delay(SlideTime + 4), call([this] { _lines.pop_back(); }), removeSelf()}));
    _lines.push_front(line);
}
