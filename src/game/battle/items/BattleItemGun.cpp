#include "game/battle/items/BattleItemGun.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"

namespace {
constexpr int BestGun = 10006;
}

BattleItemGun::BattleItemGun(const GroundItem& data)
    : BattleBaseItem("BattleItemGun", data, {.body{90, 70}, .bodyOffset{0, -30}, .icon{0, -7}}) {
    _AddBody();
    _PopIn();
}

void BattleItemGun::_Show() {
    BattleBaseItem::_Show();
    _AddIcon();
    if (Data().id != BestGun) {
        _AddShadow();
        _AddLight();
        return;
    }
    _heighLight = addChild(Sprite::create(), Vec2{6, 125});
    _heighLight->runAction(Actions::forever(Actions::animate(Animation::numbered("equip_eff4_2_%d.png", 1, 7, 0.04f))));
}

void BattleItemGun::_Hide() {
    BattleBaseItem::_Hide();
    if (const auto light = std::exchange(_heighLight, nullptr)) light->removeFromParent();
}

void BattleItemGun::_OnContact(BodyDefined::CollisionTypes type, Body&) {
    _Offer(type == BodyDefined::CollisionTypes::Begin);
}

void BattleItemGun::_OnExit() {
    if (_in) _Offer(false);
    BattleBaseItem::_OnExit();
}

void BattleItemGun::_Offer(bool isOffered) {
    _in = isOffered;
    EventManager::dispatchEvent(
        BattleGunArea{.state = isOffered, .gunId = Data().id, .key = static_cast<int>(ItemKey())});
}
