#include "game/ui/dialog/HeroLvUpDialog.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/AccountRecords.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/ui/dialog/DialogParts.h"

namespace {
constexpr Vec2 BadgePlace{0, -4};
constexpr int GlowOrder = 1;
constexpr int BadgeOrder = 2;

Action cycle(std::string_view pattern) {
    return Actions::forever(Actions::animate(Animation::numbered(pattern, 1, 10, DialogParts::EffectFrameTime)));
}
} // namespace

std::shared_ptr<HeroLvUpDialog> HeroLvUpDialog::Create(const record::UserOwnWeapon& data) {
    return std::make_shared<HeroLvUpDialog>(data);
}

HeroLvUpDialog::HeroLvUpDialog(const record::UserOwnWeapon& data) {
    InitRoot();
    AddCompactBg(ReadyText(i18n::GunInfo(data.weaponId).name + i18n::text("levelincreased")), {698, 344});
    DialogParts::AddTapToCloseHint(*_root, _bgSize);
    _root->addChild(Sprite::create("#skin_bg1.png"), BadgePlace, BadgeOrder);
    _root->addChild(Sprite::create("#skin_lv.png"), BadgePlace - Vec2{0, 62}, BadgeOrder);
    _root->addChild(BitmapLabel::create({.text = std::to_string(data.level), .font = "fonts/hero_lv.fnt"}), BadgePlace,
                    BadgeOrder);
}

void HeroLvUpDialog::_OnShowEnd() {
    Dialog::_OnShowEnd();
    _AddEffect();
}

void HeroLvUpDialog::_AddEffect() {
    using namespace Actions;
    const auto rays = AddToRoot(Sprite::create(), {.at = BadgePlace, .scale = 1.5f, .name = "rays"});
    rays->setBlend(Blend::Additive);
    rays->runAction(cycle("skin_up_eff2_%d.png"));
    rays->runAction(rotateTo(2, 180));
    rays->runAction(sequence({scaleTo(0.1f, 2), delay(0.5f), fadeOut(0.2f), removeSelf()}));

    AddToRoot(Sprite::create(), {.at = BadgePlace, .scale = 2, .z = GlowOrder, .name = "glow"})
        ->runAction(cycle("skin_up_eff1_%d.png"));
    DialogParts::AddBurst(*_root)->setBlend(Blend::Additive);
}
