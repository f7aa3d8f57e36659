#include "game/battle/GunManager.h"

#include <algorithm>
#include <cmath>

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "game/battle/BattleGameDefined.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/tables/GameData.h"

namespace {

constexpr float SpeedPerWeight = 10;

BattleGunPrefab* PrefabOf(const component::Element* elementC) {
    return elementC ? static_cast<BattleGunPrefab*>(elementC->prefab) : nullptr;
}

} // namespace

float GunManager::wholeSpeed(float speed) {
    constexpr float Rounding = 1e-3f;
    return std::floor(speed + Rounding);
}

void GunManager::UpdateMoveSpeed(component::Move& moveC) {
    constexpr float CrawlSpeed = 80;
    const float factor = std::max(0.f, 1 + moveC.shoesSpeed + moveC.buffSpeed);
    const bool isDown = moveC.Entity()->Get<component::StateSender>()->HasState(AllStateIndex::Dying);
    moveC.maxSpeed = isDown ? CrawlSpeed : wholeSpeed((moveC.baseSpeed - moveC.gunSpeed) * factor);
    if (moveC.speed > 0) moveC.speed = moveC.maxSpeed;
}

component::Element* GunManager::Carried(int gunId) const {
    const auto found = _map.find(gunId);
    return found != _map.end() && found->second->prefab ? found->second.get() : nullptr;
}

component::Element* GunManager::Primary() const {
    for (const auto& [gunId, elementC] : _map) {
        if (gunId != Pan) return Carried(gunId);
    }
    return nullptr;
}

Entity* GunManager::GunEntity() const { return GunElementC() ? GunElementC()->Entity() : nullptr; }

BattleGunPrefab* GunManager::GunPrefab() const { return PrefabOf(GunElementC()); }

component::StateSender& GunManager::States() const { return *Entity()->Get<component::StateSender>(); }

std::optional<element::Gun> GunManager::CatalogueGun(int gunId) const {
    auto gun = G_GameDebugData::BattleGunOf(Entity()->Get<component::Brawler>()->heroId, gunId);
    if (!gun) logError("[GunManager] no gun {}", gunId);
    return gun;
}

BattleGunPrefab* GunManager::Add(int gunId) {
    const std::optional<element::Gun> gun = CatalogueGun(gunId);
    return gun ? Add(*gun) : nullptr;
}

BattleGunPrefab* GunManager::Add(const element::Gun& gun) {
    if (gun.gunType != element::Gun::Battle || IsHave(gun.id)) return nullptr;
    component::Element* elementC = G_SlotUtility::AddElement(gun, *Entity()->Get<component::Slot>());
    if (!elementC) return nullptr;
    _map[gun.id] = elementC;

    BattleGunPrefab& prefab = *PrefabOf(elementC);
    if (Entity()->Get<component::SelfTag>()) {
        if (gun.clip > 0) AddClip(prefab, gun);
        prefab.AddEveryTime(gun.speed);
        if (!prefab.GetComponent<component::ReleaseGun>()) prefab.AddAutoAttack();
    }
    prefab.AddComponent<component::GunWeight>(gun.weight);
    prefab.SetRad(_rad);
    prefab.Enable();
    Weigh(prefab);
    return &prefab;
}

void GunManager::AddClip(BattleGunPrefab& prefab, const element::Gun& gun) {
    auto& clipC = prefab.AddComponent<component::Clip>();
    clipC.max = gun.clip;
    auto* itemsC = Entity()->Get<component::EquipItems>();
    const CarriedItem* fitted = itemsC ? itemsC->GetItem(BattleGameDefined::ItemTypes::Clip) : nullptr;
    if (const MapItemData* part = fitted ? G_Utility::GetMapItems(fitted->id) : nullptr) {
        clipC.max = static_cast<int>(std::ceil((part->value + 1) * gun.clip));
        logInfo("[GunManager] 有弹夹 扩容: {}%, 容量: {}->{}", part->value, gun.clip, clipC.max);
    }
    clipC.now = clipC.max;
    clipC.loading = gun.loading;
    clipC.step = gun.consume;
    EventManager::dispatchEvent(event::BattlePickupGun{&clipC});
}

void GunManager::Remove(component::Element* elementC) {
    const BattleGunPrefab* prefab = PrefabOf(elementC);
    if (!prefab) return;
    _rad = prefab->LauncherComponent()->rad;
    _map.erase(prefab->Id());
    G_SlotUtility::RemoveElement(*elementC);
}

void GunManager::Pickup(int gunId) {
    const std::optional<element::Gun> gun = gunId == Pan ? std::nullopt : CatalogueGun(gunId);
    if (!gun) return;
    Remove(Primary());
    Add(*gun);
    ChangePrimary();
    States().Push(AllStateIndex::PickupGun, true);
    States().SetState(AllStateIndex::PickupGun, false);
    States().CleanState(AllStateIndex::Attack);
    States().CleanState(AllStateIndex::Reloading);
}

void GunManager::ChangePrimary() {
    if (const BattleGunPrefab* primary = PrefabOf(Primary())) TakeInHand(primary->Id());
}

void GunManager::ChangeWeapon(int gunId) {
    if (gunId != _gunId && IsHave(gunId)) TakeInHand(gunId);
}

void GunManager::TakeInHand(int gunId) {
    _gunId = gunId;
    for (const auto& [id, elementC] : _map) {
        if (BattleGunPrefab* prefab = PrefabOf(elementC.get())) id == gunId ? prefab->Enable() : prefab->Disable();
    }
    Weigh(*GunPrefab());
    ObeyTrigger();
}

void GunManager::HoldTrigger(bool held) {
    _isTriggerHeld = held;
    ObeyTrigger();
}

void GunManager::ObeyTrigger() {
    auto* autoC = GunPrefab() ? GunPrefab()->GetComponent<component::AutoAttack>() : nullptr;
    if (autoC) autoC->run = _isTriggerHeld;
}

void GunManager::Weigh(const BattleGunPrefab& prefab) {
    auto& moveC = *Entity()->Get<component::Move>();
    moveC.gunSpeed = prefab.GetComponent<component::GunWeight>()->v * SpeedPerWeight;
    UpdateMoveSpeed(moveC);
}

bool GunManager::Attack() {
    const BattleGunPrefab* prefab = GunPrefab();
    if (!prefab) return false;
    auto* intervalC = prefab->GetComponent<component::AttackEveryTime>();
    if (intervalC) {
        if (!intervalC->isReady) return false;
        intervalC->isShooting = intervalC->isReady = false;
        intervalC->timer = 0;
        if (prefab->GetComponent<component::AutoAttack>()) return false;
    }
    States().Push(AllStateIndex::Attack, true);
    return intervalC != nullptr;
}

void GunManager::StopAttack() { States().Push(AllStateIndex::AttackFinish, true); }

void GunManager::Pressure() {
    if (BattleGunPrefab* prefab = GunPrefab()) prefab->Pressure();
}
