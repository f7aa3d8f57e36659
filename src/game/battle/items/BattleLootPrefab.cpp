#include "game/battle/items/BattleLootPrefab.h"

#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "game/esc/components/Carried.h"

BattleLootPrefab::BattleLootPrefab(std::string_view key, const GroundItem& data, float footOffset)
    : BattleBaseItem(key, data, {.body{70, 70}, .bodyOffset{0, -40}, .icon{0, -7}, .footOffset = footOffset}) {
    _PopIn();
}

void BattleLootPrefab::UpdateCanPickUp(const CarriedItem* held) {
    constexpr int DimOpacity = 153;
    const bool can = !held || !IsEnough(*held);
    if (std::exchange(_canPickUp, can) == can) return;
    if (can) {
        if (IsShow()) _AddLight();
        _AddBody();
    } else {
        _RemoveLight();
        _FadeParts(DimOpacity);
        _RemoveBody();
    }
}

void BattleLootPrefab::_Show() {
    BattleBaseItem::_Show();
    _AddShadow();
    _AddIcon();
    if (_canPickUp) _AddLight();
}

void BattleLootPrefab::_OnContact(BodyDefined::CollisionTypes type, Body&) {
    if (type == BodyDefined::CollisionTypes::Begin) SendCG_PICK_UP_ITEM({.key = static_cast<int>(ItemKey())});
}

void BattleLootPrefab::Destroy() {
    _RemoveBody();
    _ShrinkAway();
}

bool BattleEquipPrefab::IsEnough(const CarriedItem& held) const { return held.level >= Data().level; }

bool BattleLimitPrefab::IsEnough(const CarriedItem& held) const { return held.count >= Data().stack; }
