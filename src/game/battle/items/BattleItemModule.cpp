#include "game/battle/items/BattleItemModule.h"

#include <cmath>

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/BasePrefab.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/tables/GameData.h"

namespace ItemTypes = BattleGameDefined::ItemTypes;
using BattleGameDefined::IsLevelEquip;

namespace {

constexpr int AirTipId = 104004;
constexpr int64_t FirstAirTipKey = 300;

component::MapItems* mapItems() { return EntityManager::GetComponent<component::MapItems>(); }

// Placed, or about to be.
bool isKnown(const component::MapItems& itemsC, int64_t key) {
    return itemsC.itemsMap.contains(key) || std::ranges::count(itemsC.addArray, key, &GroundItem::key) > 0;
}

component::Clip* primaryClip(const Entity& brawler) {
    const auto* guns = brawler.Get<GunManager>();
    const component::Element* gun = guns ? guns->Primary() : nullptr;
    return gun ? gun->Entity()->Get<component::Clip>() : nullptr;
}

// A fitted clip enlarges the magazine of the gun in use; the rounds in it stay.
void fitClip(const Entity& brawler, CarriedItem& item) {
    component::Clip* clipC = primaryClip(brawler);
    if (!clipC) return;
    const auto* gun = brawler.Get<GunManager>()->Primary()->data.As<element::Gun>();
    item.clip = clipC->max = static_cast<int>(std::ceil((item.source->value + 1) * gun->clip));
}

// Null for a player who isn't shown, hangs on the parachute or is dead.
component::EquipItems* equipmentOf(int64_t userId) {
    const Entity* brawler = EntityManager::GetBrawlerEntity(userId);
    const auto* states = brawler ? brawler->Get<component::StateSender>() : nullptr;
    if (!states || states->HasState(AllStateIndex::Jump) || states->HasState(AllStateIndex::Dead)) return nullptr;
    return brawler->Get<component::EquipItems>();
}

// The things that can be used up and that a full list no longer names.
std::vector<CarriedItem*> spentThings(component::EquipItems& itemsC, const std::vector<record::MapItem>& list) {
    std::vector<CarriedItem*> held{itemsC.GetItem(ItemTypes::Bandage)};
    for (auto& [id, prop] : itemsC.props) held.push_back(&prop);
    std::erase_if(held, [&](const CarriedItem* item) {
        return !item || std::ranges::count(list, item->id, &record::MapItem::id) > 0;
    });
    return held;
}

void wearShoes(const Entity& brawler, const MapItemData& shoes) {
    auto* moveC = brawler.Get<component::Move>();
    if (!moveC) return;
    moveC->shoesSpeed = static_cast<float>(shoes.value);
    GunManager::UpdateMoveSpeed(*moveC);
}

} // namespace

BattleItemModule::BattleItemModule() : _propsModule(std::make_unique<BattlePropsModule>()) {}

BattleItemModule::~BattleItemModule() = default;

void BattleItemModule::ResetState() { _synItemsState = _synEquipsState = _synEquipLvState = -1; }

void BattleItemModule::OnEnter() {
    _Listen();
    if (const auto held = std::exchange(_synItemsData, std::nullopt)) _SynItems(*held);
    _propsModule->Clean();
    SynEquips(std::exchange(_synEquipsData, {}));
    SynEquipLevels(std::exchange(_synEquipLvData, {}));
    _Replay();
}

void BattleItemModule::_Listen() {
    const auto listen = [this]<class Message>(void (BattleItemModule::*handler)(const Message&)) {
        _events += EventManager::addEventListener<Message>(this, handler);
    };
    listen(&BattleItemModule::_OnReceiveAddItems);
    listen(&BattleItemModule::_OnReceiveRemoveItem);
    listen(&BattleItemModule::_OnReceiveSynItems);
    listen(&BattleItemModule::_OnReceiveOpenBox);
    listen(&BattleItemModule::_OnReceiveEquipItem);
    listen(&BattleItemModule::_OnReceiveStartAirBox);
    listen(&BattleItemModule::_OnReceiveStartHeal);
    listen(&BattleItemModule::_OnReceiveUseProp);
}

// The roster keeps the lists, too, for a figure that is rebuilt.
void BattleItemModule::SynEquips(const std::vector<record::PlayerEquipmentInfo>& players) {
    _propsModule->Refill([&] {
        for (const auto& [userId, items] : players) {
            if (auto* player = BattleGameModule::Current()->Brawlers().GetData(userId)) player->items = items;
            if (const auto* itemsC = equipmentOf(userId)) EquipAll(*itemsC->Entity(), items);
        }
    });
}

void BattleItemModule::SynEquipLevels(const std::vector<record::PlayerEquipLv>& levels) {
    for (const auto& [userId, level] : levels) {
        if (auto* itemsC = equipmentOf(userId)) itemsC->OnUpdateLv(level);
    }
}

void BattleItemModule::_Replay() {
    _running = true;
    for (const GroundItem& box : std::exchange(_addAirBoxArray, {})) _AddAirBox(box, true);
    for (const PickupNotice& notice : std::exchange(_pickUpItemArray, {}))
        EventManager::dispatchEvent(BattlePickupItem{&notice});
    const Entity* own = EntityManager::GetBrawlerEntity();
    if (const component::Clip* clipC = own ? primaryClip(*own) : nullptr)
        EventManager::dispatchEvent(BattleInitClipNumber{.now = clipC->now, .max = clipC->max});
}

const GroundItem* BattleItemModule::_AddItem(const record::MapItem& item) {
    auto* itemsC = mapItems();
    if (!itemsC || isKnown(*itemsC, item.key)) return nullptr;
    const MapItemData* source = G_Utility::GetMapItems(item.id);
    if (!source) return nullptr;

    // The box has landed on its mark.
    const auto tip = std::ranges::find_if(_airTips, [&](const AirTip& t) { return t.x == item.x && t.y == item.y; });
    if (tip != _airTips.end()) {
        _RemoveItem(tip->key);
        _airTips.erase(tip);
    }
    itemsC->addArray.push_back({.id = item.id,
                                .key = item.key,
                                .type = source->type,
                                .level = source->level,
                                .stack = source->stack,
                                .time = source->time,
                                .x = static_cast<float>(item.x),
                                .y = static_cast<float>(item.y)});
    return &itemsC->addArray.back();
}

void BattleItemModule::_RemoveItem(int64_t key) {
    auto* itemsC = mapItems();
    if (!itemsC) return;
    const auto waiting = std::ranges::find(itemsC->addArray, key, &GroundItem::key);
    const auto placed = itemsC->itemsMap.find(key);
    const bool isWaiting = waiting != itemsC->addArray.end();
    if (!isWaiting && placed == itemsC->itemsMap.end()) return;

    const int type = isWaiting ? waiting->type : placed->second.type;
    if (isWaiting) {
        itemsC->addArray.erase(waiting);
    } else {
        itemsC->removeArray.push_back(key);
    }
    if (type != ItemTypes::AirBox) return;
    if (_running) {
        EventManager::dispatchEvent(BattleRemoveAirBox{.key = static_cast<int>(key)});
    } else {
        std::erase_if(_addAirBoxArray, [key](const GroundItem& box) { return box.key == key; });
    }
}

void BattleItemModule::_AddAirBox(const GroundItem& box, bool isSyn) {
    if (!_running) return _addAirBoxArray.push_back(box);
    EventManager::dispatchEvent(
        BattleAddAirBox{.key = static_cast<int>(box.key), .x = box.x, .y = box.y, .isSyn = isSyn});
}

void BattleItemModule::_SynItems(const GC_SYN_ITEMS& data) {
    _debugData = data;
    if (data.highzone.size() > _highAreaArray.size())
        EventManager::dispatchEvent(BattleMiniResourcefulArea{.highArray = data.highzone});
    _highAreaArray = data.highzone;
    for (const int key : data.removedItems) _RemoveItem(key);
    for (const record::MapItem& item : data.addedItems) {
        const GroundItem* added = _AddItem(item);
        if (added && added->type == ItemTypes::AirBox) _AddAirBox(*added, true);
    }
}

void BattleItemModule::_OnReceiveAddItems(const GC_ADD_ITEMS& data) {
    for (const record::MapItem& item : data.item) {
        const GroundItem* added = _AddItem(item);
        if (!added) continue;
        if (added->type == ItemTypes::AirBox) _AddAirBox(*added, false);
        ++_synItemsState;
    }
}

void BattleItemModule::_OnReceiveRemoveItem(const GC_REMOVE_ITEM& data) {
    ++_synItemsState;
    _RemoveItem(data.key);
}

void BattleItemModule::_OnReceiveSynItems(const GC_SYN_ITEMS& data) {
    if (std::exchange(_synItemsState, data.curState) != data.curState) _SynItems(data);
}

void BattleItemModule::_OnReceiveOpenBox(const GC_OPEN_BOX& data) {
    _RemoveItem(data.key);
    if (!data.success) return logInfo("[BattleItemModule] 打开箱子失败 key: {}", data.key);
    for (const record::MapItem& item : data.items) {
        _AddItem(item);
        ++_synItemsState;
    }
}

void BattleItemModule::_OnReceiveEquipItem(const GC_EQUIP_ITEM& data) {
    auto* itemsC = equipmentOf(data.userId);
    const MapItemData* source = G_Utility::GetMapItems(data.item.id);
    if (!itemsC || !source) return;

    const Entity& brawler = *itemsC->Entity();
    PickupNotice notice = EquipItem(*brawler.Prefab(), data.item, *source, *itemsC);
    notice.userId = data.userId;
    if (IsLevelEquip(source->type)) _UpdateLevel(*itemsC, data.userId);
    if (!brawler.Get<component::FollowTarget>()) return;
    ++_synEquipsState;
    NotificationPickup(notice);
}

void BattleItemModule::_UpdateLevel(component::EquipItems& itemsC, int64_t userId) {
    int level = 0;
    for (const auto& [type, item] : itemsC.map) level += IsLevelEquip(type) ? item.level : 0;
    itemsC.OnUpdateLv(level);
    EventManager::dispatchEvent(BattleTeammateLv{.lv = level, .userId = userId});
    ++_synEquipLvState;
}

void BattleItemModule::_OnReceiveStartAirBox(const GC_START_AIRBOX& data) {
    const AirTip tip{.x = static_cast<int>(std::floor(data.boxPointX)),
                     .y = static_cast<int>(std::floor(data.boxPointY)),
                     .key = FirstAirTipKey + data.dropCount};
    auto* itemsC = mapItems();
    if (!itemsC) return;
    _airTips.push_back(tip);
    if (isKnown(*itemsC, tip.key)) return;
    itemsC->addArray.push_back({.id = AirTipId,
                                .key = tip.key,
                                .type = ItemTypes::AirTip,
                                .x = static_cast<float>(tip.x),
                                .y = static_cast<float>(tip.y)});
}

void BattleItemModule::_OnReceiveStartHeal(const GC_START_HEAL& data) {
    if (data.errMsg.empty()) _UseUp(ItemTypes::Bandage, 0, data.bandageNum);
}

void BattleItemModule::_OnReceiveUseProp(const GC_CREATE_GRENADE_ZONE& data) {
    if (data.userId != UserInfo::getUserId()) return;
    _propsModule->OnReceiveUseProp(data);
    _UseUp(ItemTypes::Prop, data.id, data.grenadeNumber);
}

void BattleItemModule::_UseUp(int type, int propId, int left) {
    component::EquipItems* itemsC = component::EquipItems::Followed();
    CarriedItem* item = !itemsC ? nullptr : type == ItemTypes::Prop ? itemsC->GetProp(propId) : itemsC->GetItem(type);
    if (!item) return;
    item->count = left;
    itemsC->userArray.push_back(*item);
    ++_synEquipsState;
}

PickupNotice BattleItemModule::EquipItem(BasePrefab& brawler, const record::MapItem& item,
                                         const MapItemData& itemSource, component::EquipItems& equipItemsC) {
    auto* guns = itemSource.type == ItemTypes::Gun ? brawler.Entity().Get<GunManager>() : nullptr;
    if (guns) guns->Pickup(item.id);
    return _Carry(brawler, item, itemSource, equipItemsC);
}

PickupNotice BattleItemModule::_Carry(BasePrefab& brawler, const record::MapItem& item, const MapItemData& itemSource,
                                      component::EquipItems& equipItemsC) {
    const CarriedItem carried{.id = item.id,
                              .key = item.key,
                              .type = itemSource.type,
                              .level = itemSource.level,
                              .count = item.number,
                              .source = &itemSource};
    const bool isProp = itemSource.type == ItemTypes::Prop;
    CarriedItem& stored = isProp ? equipItemsC.PickUpProp(carried) : equipItemsC.PickUp(carried);
    const Entity& entity = brawler.Entity();
    if (itemSource.type == ItemTypes::Clip) fitClip(entity, stored);
    if (itemSource.type == ItemTypes::Shoes) wearShoes(entity, itemSource);
    if (isProp && entity.Get<component::SelfTag>()) _propsModule->PickUp(stored, itemSource);
    equipItemsC.newArray.push_back(stored);
    return {.item = stored};
}

void BattleItemModule::EquipAll(const Entity& brawler, const std::vector<record::MapItem>& items) {
    auto& itemsC = *brawler.Get<component::EquipItems>();
    const auto* guns = brawler.Get<GunManager>();
    const bool isFollowed = brawler.Get<component::FollowTarget>();
    for (const record::MapItem& item : items) {
        const MapItemData* source = G_Utility::GetMapItems(item.id);
        if (!source) continue;
        // A gun that is held already stays as it is, with the rounds in it.
        const bool isHeld = guns && guns->IsHave(item.id);
        const PickupNotice notice = isHeld ? _Carry(*brawler.Prefab(), item, *source, itemsC)
                                           : EquipItem(*brawler.Prefab(), item, *source, itemsC);
        if (isFollowed) NotificationPickup(notice);
    }
    for (CarriedItem* spent : spentThings(itemsC, items)) {
        spent->count = 0;
        itemsC.userArray.push_back(*spent);
        if (isFollowed) NotificationPickup({.item = *spent});
    }
}

void BattleItemModule::NotificationPickup(const PickupNotice& notice) {
    if (!_running) return _pickUpItemArray.push_back(notice);
    EventManager::dispatchEvent(BattlePickupItem{&notice});
    if (notice.item.type == ItemTypes::Clip && notice.item.clip > 0)
        EventManager::dispatchEvent(BattleUpdateClipMax{.max = notice.item.clip});
}

void BattleItemModule::OnLoadSynItems(const GC_SYN_ITEMS& data) {
    if (std::exchange(_synItemsState, data.curState) != data.curState) _synItemsData = data;
}

void BattleItemModule::OnLoadAddItems(const GC_ADD_ITEMS& data) {
    if (!_synItemsData) return;
    for (const record::MapItem& item : data.item) {
        if (std::ranges::count(_synItemsData->addedItems, item.key, &record::MapItem::key) > 0) continue;
        _synItemsData->addedItems.push_back(item);
        ++_synItemsState;
    }
}

void BattleItemModule::OnLoadRemoveItems(const GC_REMOVE_ITEM& data) {
    if (!_synItemsData) return;
    ++_synItemsState;
    // Otherwise an addition that still waits would be applied after the removal.
    std::erase_if(_synItemsData->addedItems, [&](const record::MapItem& item) { return item.key == data.key; });
    _synItemsData->removedItems.push_back(data.key);
}

void BattleItemModule::OnLoadSynEquipItems(const GC_SYN_EQUIP& data) {
    _synEquipsState = data.curState;
    _synEquipsData = data.playerEquips;
}

void BattleItemModule::OnLoadEquip(const GC_EQUIP_ITEM& data) {
    const auto held = std::ranges::find(_synEquipsData, data.userId, &record::PlayerEquipmentInfo::userId);
    if (held == _synEquipsData.end()) return;
    held->items.push_back(data.item);
    if (data.userId == UserInfo::getUserId()) ++_synEquipsState;
}

void BattleItemModule::OnLoadSynEquipLv(const GC_SYN_PLAYER_EQUIP_LV& data) {
    if (std::exchange(_synEquipLvState, data.equipLvState) != data.equipLvState) _synEquipLvData = data.playerEquipLvs;
}
