#include "app/layer/weapon/view/WeaponSkin.h"

#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponSkinVM.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

namespace {
constexpr float GunHeight = 115;
constexpr float GunScale = 1.3f;

int pedestalOpacity(const WeaponSkinSlot& slot) { return static_cast<int>(slot.opacity * 255); }
} // namespace

WeaponSkin::WeaponSkin() {
    using namespace Actions;
    _root = addChild(Node::create());
    _pedestal = _root->addChild(Sprite::create("#weapon_booth.png"));
    _pedestal->setColor({15, 29, 122});
    _picture = _root->addChild(Sprite::create(), {.at = Vec2{0, GunHeight}, .scale = GunScale});
    _picture->setFlippedX(true);
    const auto glide = [](float y) { return ease(Ease::SineInOut, moveBy(0.9f, {0, y})); };
    _picture->runAction(forever(sequence({glide(10), delay(0.1f), glide(-10)})));
}

void WeaponSkin::SetVM(std::shared_ptr<WeaponSkinVM> vm) {
    _vm = std::move(vm);
    _picture->setPicture(WeaponPicture(_vm->SkinId()));
}

void WeaponSkin::InitRotate(const WeaponSkinSlot& slot) {
    setPosition(slot.at);
    _root->setScale(slot.scale);
    _picture->setColor(slot.mask);
    _pedestal->setOpacity(pedestalOpacity(slot));
}

void WeaponSkin::MoveTo(const WeaponSkinSlot& slot) {
    runAction(Actions::moveTo(Duration, slot.at));
    _root->runAction(Actions::scaleTo(Duration, slot.scale));
    _picture->runAction(Actions::tintTo(Duration, slot.mask));
    _pedestal->runAction(Actions::fadeTo(Duration, pedestalOpacity(slot)));
}

const WeaponSkinInfo& WeaponSkin::Info() const { return _vm->Info(); }
int WeaponSkin::SkinId() const { return _vm->SkinId(); }
bool WeaponSkin::SendBuy() const { return _vm->SendBuy(); }

void WeaponSkin::SendUse() const {
    GetWeaponModuleInstance().SendEquip();
    _vm->SendUse();
}
