#include "app/layer/weapon/view/WeaponCartridgeClipBar.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

WeaponCartridgeClipBar::WeaponCartridgeClipBar() {
    setSize(WeaponRowSize);
    setAnchor(Anchor::Center);
    addChild(CreateWeaponRow("子弹数量", 130), {.anchor = Anchor::BottomLeft});
    addChild(Sprite::create("#weapon_bullet.png"), Vec2{WeaponRowSize.width / 2 + 24, WeaponRowSize.height / 2});
    _number = addChild(UIBMLabel::Create({.text = "", .font = NumberFont, .size = 26, .color = Palette::Gold}),
                       {.at = Vec2{WeaponRowSize.width - 14, WeaponRowSize.height / 2}, .anchor = Anchor::Right});
}

void WeaponCartridgeClipBar::SetNumber(int value) { _number->Set(value); }
