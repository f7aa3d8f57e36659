#include "app/layer/weapon/view/WeaponSkillIcon.h"

#include "app/layer/weapon/view/WeaponGuide.h"
#include "app/ui/Tips.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size SkillIconSize{82, 82};
constexpr float LevelSquare = 28;
constexpr float BubbleRise = 30;
// Dark, because the bubble is light.
constexpr BuffDescribeOptions BubbleText{
    .normalColor = "#000000", .highlightColor = "#148a1c", .titleColor = "#000000", .isShowLevel = false};
} // namespace

WeaponSkillIcon::WeaponSkillIcon(const WeaponBuffInfo& buff) {
    setSize(SkillIconSize);
    setAnchor(Anchor::Center);
    const auto face = Node::create(SkillIconSize);
    _icon = face->addChild(Sprite::create(), SkillIconSize.center());
    face->addChild(ColorRect::create(Colors::Black, {LevelSquare, LevelSquare}),
                   Vec2{SkillIconSize.width - LevelSquare, 0});
    _level = face->addChild(UIBMLabel::Create({.text = "", .font = NumberFont, .size = 21}),
                            {.at = Vec2{SkillIconSize.width - 6, LevelSquare / 2}, .anchor = Anchor::Right});
    addChild(ButtonFactory::faceButton(face, [this] { _OnClick(); }), SkillIconSize.center());
    UpdateVM(buff);
}

void WeaponSkillIcon::UpdateVM(const WeaponBuffInfo& buff) {
    _buff = buff;
    _icon->setPicture(WeaponDefined::BuffIcon(buff.type));
    _level->Set(buff.lv);
}

void WeaponSkillIcon::_OnClick() {
    const Vec2 tip = worldBox().center() + Vec2{0, BubbleRise};
    showIntroduction(tip, WeaponDefined::CreateRichDescribe(_buff, true, BubbleText), *Director::runningScene(), 1,
                     AdvanceWeaponGuide);
}
