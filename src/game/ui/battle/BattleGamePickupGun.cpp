#include "game/ui/battle/BattleGamePickupGun.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/battle/GunManager.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size PickupFace{90, 90};
constexpr float PickupNameWidth = 120;

bool hasPrimaryGun() {
    const auto* selfC = EntityManager::GetComponent<component::SelfTag>();
    const auto* guns = selfC ? selfC->Entity()->Get<GunManager>() : nullptr;
    return guns && guns->IsHavePrimary();
}
} // namespace

BattleGamePickupGun::BattleGamePickupGun() {
    using namespace Actions;
    const auto tip =
        addChild(Sprite::create(i18n::getSpriteName("#pickup_tip.png")), Vec2{-PickupFace.width / 2 - 5, 0});
    _name = tip->addChild(label({}, {20}, PickupNameWidth), tip->size().center());

    const auto face = Node::create(PickupFace);
    face->addChild(Sprite::create("#pickup_bg.png"), PickupFace.center());
    _icon = face->addChild(Sprite::create(), {.at = PickupFace.center(), .scale = 0.8f});
    face->addChild(Sprite::create("#pickup_sign.png"), PickupFace.center())->runAction(forever(rotateBy(0.8f, -360)));
    const auto button = addChild(ButtonFactory::faceButton(face, [this] { _PickUp(); }),
                                 {.at = Vec2{tip->width() / 2 + 5, 0}, .name = "pickUpGun"});
    DesktopKeys::AddShortcut(*button, Key::E, {12, 12}, [this] { _PickUp(); });

    setVisible(false);
    listen<BattleGunArea>(this, &BattleGamePickupGun::_OnGunArea);
}

void BattleGamePickupGun::_OnGunArea(const BattleGunArea& event) {
    if (event.state == 0) {
        // After a swap, this event also comes for the gun that was picked up.
        if (event.key == _key) setVisible(false);
        return;
    }
    _key = event.key;
    setVisible(hasPrimaryGun());
    if (!isVisible()) return _PickUp();
    _name->setMyString(i18n::getBattleItemName(event.gunId));
    _icon->setPicture(fmt::format("#slot_{}.png", event.gunId));
}

void BattleGamePickupGun::_PickUp() const { SendCG_PICK_UP_ITEM({_key}); }
