#include "app/layer/weapon/view/WeaponLevel.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

WeaponLevel::WeaponLevel() {
    setSize(BadgeSize);
    setAnchor(Anchor::Center);
    const auto badge = addChild(Sprite::create("#weapon_level_bg.png"), BadgeSize.center());
    badge->setColor(Colors::Black);
    badge->setOpacity(150);
    addChild(label("等级", {20}, 60),
             {.at = Vec2{BadgeSize.width - 50, BadgeSize.height / 2}, .anchor = Anchor::Right});
    _number = addChild(UIBMLabel::Create({.text = "", .font = NumberFont, .size = 26}),
                       {.at = Vec2{BadgeSize.width - 14, BadgeSize.height / 2}, .anchor = Anchor::Right});
}

void WeaponLevel::SetLevel(int level) {
    setVisible(level > 0);
    _number->Set(level);
}

void WeaponLevel::SetUp(bool up) {
    if (up == (_arrow != nullptr)) return;
    if (!up) return std::exchange(_arrow, nullptr)->removeFromParent();
    using namespace Actions;
    _arrow = addChild(Sprite::create("#weapon_up.png"), {.at = Vec2{-6, BadgeSize.height / 2 - 6}, .name = "up"});
    _arrow->runAction(forever(sequence({moveBy(0.15f, {0, 13}), moveBy(0.15f, {0, -13}), delay(0.27f)})));
}
