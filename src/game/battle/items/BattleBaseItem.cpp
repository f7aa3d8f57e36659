#include "game/battle/items/BattleBaseItem.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/items/BattleAirTip.h"
#include "game/battle/items/BattleItemBox.h"
#include "game/battle/items/BattleItemGun.h"
#include "game/battle/items/BattleLootPrefab.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"

namespace {

// The picture floats above the point where the item lies.
constexpr float ItemRaise = 26;
constexpr int ShadowZ = 0, LightZ = 1, IconZ = 2;
constexpr float ShadowDrop = -47;

// Null in a test without a battle, and after its end.
BattleResModule* itemPools() {
    BattleGameModule* game = BattleGameModule::Current();
    return game ? &game->Resource() : nullptr;
}

} // namespace

std::shared_ptr<BattleBaseItem> BattleBaseItem::Create(const GroundItem& data) {
    using namespace BattleGameDefined;
    if (IsLevelEquip(data.type)) return std::make_shared<BattleEquipPrefab>(data);
    switch (data.type) {
        case ItemTypes::Gun:
            return std::make_shared<BattleItemGun>(data);
        case ItemTypes::Bandage:
        case ItemTypes::Prop:
            return std::make_shared<BattleLimitPrefab>(data);
        case ItemTypes::Box:
            return std::make_shared<BattleItemBox>(data);
        case ItemTypes::AirBox:
            return std::make_shared<BattleAirBoxPrefab>(data);
        case ItemTypes::AirTip:
            return std::make_shared<BattleAirTip>(data);
    }
    return nullptr;
}

BattleBaseItem::BattleBaseItem(std::string_view key, const GroundItem& data, const Shape& shape)
    : BattleGroundPrefab(key, std::to_string(data.key), {data.x, data.y + ItemRaise}), _data(data), _shape(shape) {
    setZ(G_Utility::GetZorder(Point().y + shape.footOffset));
    setCascadeOpacity(true);
}

void BattleBaseItem::_OnExit() {
    _RemoveBody();
    _PutPrefab();
}

void BattleBaseItem::_PopIn(std::function<void()> onEnd) {
    using namespace Actions;
    setScale(0.3f);
    runAction(sequence({scaleTo(0.1f, 1.1f), scaleTo(0.1f, 0.9f), scaleTo(0.1f, 1), call(std::move(onEnd))}));
}

void BattleBaseItem::_ShrinkAway() {
    using namespace Actions;
    runAction(sequence({scaleTo(0.1f, 1.1f), scaleTo(0.1f, 0.1f), removeSelf()}));
}

void BattleBaseItem::_Hide() {
    _PutPrefab();
    _UpdateBody();
}

void BattleBaseItem::_AddBody() {
    _isTouchable = true;
    _UpdateBody();
}

void BattleBaseItem::_RemoveBody() {
    _isTouchable = false;
    _UpdateBody();
}

void BattleBaseItem::_UpdateBody() {
    const bool isNeeded = _isTouchable && IsShow();
    if (isNeeded == bool(_body)) return;
    if (!isNeeded) {
        _body->Destroy();
        _body = {};
        return;
    }
    const auto body = TriggerBody::Create(_shape.body);
    body->SetPrefab(this);
    body->setPosition(Point() + _shape.bodyOffset);
    body->RegisterContactCallFunc(
        [this](BodyDefined::CollisionTypes type, Body& other, const ContactData&) { _OnContact(type, other); });
    G_Utility::AddBodyToRoot(body);
    _body = body;
}

void BattleBaseItem::_AddIcon() {
    using namespace Actions;
    BattleResModule* pools = itemPools();
    if (_icon || !pools || !(_icon = pools->GetItemIcon(_data.id))) return;
    constexpr Vec2 Sway{0, 3};
    _icon->setOpacity(255);
    addChild(_icon, {.at = _shape.icon, .z = IconZ});
    _icon->runAction(forever(sequence({moveTo(0.5f, _shape.icon - Sway), moveTo(0.5f, _shape.icon + Sway)})));
}

void BattleBaseItem::_AddShadow() {
    using namespace Actions;
    BattleResModule* pools = itemPools();
    if (_shadow || !pools || !(_shadow = pools->GetItemShadow())) return;
    constexpr float Sway = 0.1f;
    const float scale = _shape.shadowScale;
    _shadow->setOpacity(255);
    addChild(_shadow, {.at = Vec2{0, ShadowDrop}, .scale = scale, .z = ShadowZ});
    _shadow->runAction(forever(sequence({scaleTo(0.5f, scale + Sway), scaleTo(0.5f, scale - Sway)})));
}

void BattleBaseItem::_AddLight() {
    BattleResModule* pools = itemPools();
    if (_light || !pools || !(_light = pools->GetItemLight())) return;
    addChild(_light, {.at = Vec2{}, .z = LightZ});
}

void BattleBaseItem::_RemoveLight() {
    BattleResModule* pools = itemPools();
    if (const auto light = std::exchange(_light, nullptr); light && pools) pools->PutItemLight(light);
}

void BattleBaseItem::_FadeParts(int opacity) {
    for (const auto& part : {_icon, _shadow}) {
        if (part) part->runAction(Actions::fadeTo(0.1f, opacity));
    }
}

void BattleBaseItem::_PutPrefab() {
    _RemoveLight();
    BattleResModule* pools = itemPools();
    if (const auto icon = std::exchange(_icon, nullptr); icon && pools) pools->PutItemIcon(_data.id, icon);
    if (const auto shadow = std::exchange(_shadow, nullptr); shadow && pools) pools->PutItemShadow(shadow);
}
