#include "game/ui/battle/info/BattleCounter.h"

#include "engine/Sprite.h"
#include "game/ui/battle/BattleWidgets.h"

namespace {
constexpr Size CounterFrame{149, 36}, CounterFill{145, 32};
constexpr float CaptionWidth = 54;
} // namespace

BattleCounter::BattleCounter(const Look& look) {
    const auto addRect = [&](Size size, Color color) {
        const auto rect = addChild(Sprite::create("#battle_rect_white.png"));
        rect->setSize(size);
        rect->setColor(color);
    };
    addRect(CounterFrame, Colors::Black);
    addRect(CounterFill, look.fill);
    addChild(Sprite::create(look.icon), Vec2{-73, 0});
    addChild(BattleWidgets::words(LocalText(look.caption), 26, look.captionColor),
             {.at = Vec2{-47, 0}, .anchor = Anchor::Left})
        ->shrinkToWidth(CaptionWidth);
    _label = addChild(UIBMLabel::Create({.text = "0", .size = 26}), Vec2{look.countX, 0});
}

void BattleCounter::Set(int count) {
    _count = count;
    _label->Set(count);
}
