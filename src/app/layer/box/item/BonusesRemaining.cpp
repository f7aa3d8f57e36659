#include "app/layer/box/item/BonusesRemaining.h"

#include "app/layer/box/OpenBoxDefined.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

namespace {
constexpr Color UsualBadge{234, 50, 35}, BonusBadge{248, 210, 72};
}

BonusesRemaining::BonusesRemaining()
    : _badge(addChild(Sprite::create("#main_white_fillet_1.png"))),
      _number(addChild(BitmapLabel::create({.font = NumberFont}), {.scale = 0.5f, .name = "left"})) {
    addChild(label("剩余物品:", {30, Colors::White, 1, Colors::Black}, 300),
             {.at = Vec2{-_badge->width() / 2 - 12, 0}, .anchor = Anchor::Right});
}

void BonusesRemaining::Update(const OpenBoxDefined::ItemsData& data, int index) {
    using namespace Actions;
    const int normal = static_cast<int>(data.normal.size());
    const int bonus = static_cast<int>(data.bonus.size());
    const int left = index < normal ? normal - index : bonus - index + normal;
    _badge->setColor(index >= normal && bonus > 0 ? BonusBadge : UsualBadge);
    _number->setString(std::to_string(left));
    _number->runAction(sequence({scaleTo(0.08f, 0.75f), scaleTo(0.12f, 0.5f)}));
}
