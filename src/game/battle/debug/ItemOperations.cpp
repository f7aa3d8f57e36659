#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "engine/Director.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/debug/Operations.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Carried.h"

namespace BattleDebug {

namespace {

void _PickUp(const GroundItem& item, int add) {
    const int64_t userId = Panel::UserId(add);
    const int key = static_cast<int>(item.key);
    // Made first, because GC_REMOVE_ITEM removes the record of `item`.
    const GC_EQUIP_ITEM equipped{.userId = userId, .item = {.id = item.id, .key = key, .number = 1}};
    dispatchEvent(GC_REMOVE_ITEM{.userId = userId, .id = item.id, .key = key});
    dispatchEvent(equipped);
}

template <int Key, int Add = 0>
void pickUpByKey(Panel& panel) {
    const auto* itemsC = EntityManager::GetComponent<component::MapItems>();
    if (!itemsC || !itemsC->itemsMap.contains(Key)) return panel.Print(fmt::format("no item {} lies there", Key));
    _PickUp(itemsC->itemsMap.at(Key), Add);
}

// A message as it was once received.
void replayPickUp(Panel&) {
    dispatchEvent(GC_EQUIP_ITEM{
        .userId = 1,
        .item = {.id = 5019, .key = 30, .x = 1323, .y = 1395, .number = 1, .level = 1, .itemType = "grenade_0"},
        .orderId = 11763});
}

template <int ClipId>
void syncGun(Panel&) {
    dispatchEvent(GC_SYN_EQUIP{.playerEquips = {{.userId = Panel::UserId(),
                                                 .items = {{.id = 5001, .key = 1, .number = 1, .itemType = "muzzle"},
                                                           {.id = ClipId, .key = 1, .number = 1, .itemType = "clip"},
                                                           {.id = 10003, .key = 2, .itemType = "gun"}}}},
                               .curState = 3});
}

component::EquipItems* ownItems(const Panel& panel) {
    const Entity* own = EntityManager::GetBrawlerEntity();
    auto* itemsC = own ? own->Get<component::EquipItems>() : nullptr;
    if (!itemsC) panel.Print("the own player isn't on the ground");
    return itemsC;
}

void syncCarried(Panel& panel) {
    GC_SYN_EQUIP sync{.playerEquips = {{.userId = Panel::UserId()}}, .curState = panel.NextSyn()};
    const auto* itemsC = ownItems(panel);
    if (!itemsC) return;
    for (const auto& [type, item] : itemsC->map) {
        sync.playerEquips.front().items.push_back(
            {.id = item.id, .key = static_cast<int>(item.key), .number = item.count, .level = item.level});
    }
    dispatchEvent(sync);
}

void useClip(Panel& panel) {
    auto* itemsC = ownItems(panel);
    CarriedItem* clip = itemsC ? itemsC->GetItem(BattleGameDefined::ItemTypes::Clip) : nullptr;
    if (!clip) return;
    --clip->count;
    itemsC->userArray.push_back(*clip);
}

constexpr DebugPanel::Operation<Panel> ItemOperations[] = {
    {"_OnClickAddItemUp",
     [](Panel&) {
         dispatchEvent(
             GC_ADD_ITEMS{.item = {{.id = 5002, .key = 2, .x = 767, .y = 1405, .level = 2, .itemType = "1"}}});
     }},
    // Without an id it is no item, and none appears.
    {"_OnClickExp",
     [](Panel&) {
         const Vec2 centre = Director::center();
         dispatchEvent(
             GC_ADD_ITEMS{.item = {{.key = 1, .x = static_cast<int>(centre.x), .y = static_cast<int>(centre.y)}}});
     }},
    {"_OnClickAddItem", [](Panel&) { dispatchEvent(GC_ADD_ITEMS{}); }},
    {"_OnClickPickUp1", replayPickUp},
    {"_OnClickPickUpClip", pickUpByKey<177, 1>},
    {"_OnClickPickUpClip2", pickUpByKey<183>},
    {"_OnClickPickUpGunEnemy", pickUpByKey<102, 2>},
    {"_OnClickPickUpGunSelf", pickUpByKey<159>},
    {"_OnClickSynGun", syncGun<5017>},
    {"_OnClickSynHeigh", syncGun<5018>},
    {"_OnClickSynEquips", syncCarried},
    {"_OnClickUserBandage", useClip},
    {"_OnClickPackageList",
     [](Panel& panel) {
         panel.Print("拉取背包列表");
         SendCG_GET_USER_PACKAGE();
     }},
};

} // namespace

Operations itemOperations() { return ItemOperations; }

} // namespace BattleDebug
