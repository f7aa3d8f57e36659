#include "app/layer/map/MapItems.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/Weapon.h"
#include "app/prop/ItemNode.h"

namespace classic {
namespace {

constexpr int AirdropBox = 4004, FragmentItem = 30401;
constexpr float PickupDistance = 80;
constexpr int FramesBetweenRefreshes = 20;
constexpr float AroundView = 100;

// A player in a house sees only the items in that house. Outside, an item in grass is seen only from the same grass.
bool isItemSeen(const ItemNode& item, const PlayerSight& sight) {
    if (sight.house) return item.house == sight.house;
    return !item.house && (!item.grass || item.grass == sight.grass);
}

} // namespace

void MapItems::Listen() {
    hear(&MapItems::receiveAllItems);
    hear(&MapItems::receiveAddItems);
    hear(&MapItems::receiveRemoveItem);
}

void MapItems::receiveAllItems(const INIT_MAP_ALL_ITEMS& items) {
    for (const record::MapItem& item : *items.item) _known.insert(item.key);
}

// A resynchronization may repeat items that are there already.
void MapItems::receiveAddItems(const GC_ADD_ITEMS& items) {
    for (const record::MapItem& item : items.item) {
        if (!_known.insert(item.key).second) continue;
        GameManager::addItem(item);
        if (item.id != AirdropBox) continue;
        const auto x = static_cast<float>(item.x), y = static_cast<float>(item.y);
        EventManager::dispatchEvent(DELETE_AIRDROP_AREA{x, y});
        EventManager::dispatchEvent(ADD_AIRDROP_TIP{item.key, item.id, x, y});
    }
}

void MapItems::receiveRemoveItem(const GC_REMOVE_ITEM& item) {
    if (const auto found = _itemNodes.extract(item.key)) found.mapped()->removeFromParent();
    if (!_removedItemNodes.insert(item.key).second) return;
    if (GameManager::getSceneState() == 2) GameManager::changeItemState();
}

std::shared_ptr<ItemNode> MapItems::takeBox(int key) {
    _opened.insert(key);
    const auto found = _itemNodes.extract(key);
    return found ? found.mapped() : nullptr;
}

void MapItems::updateItemData(const Player& followed) {
    if (!followed.IsDown() || GameManager::getFrame() % FramesBetweenRefreshes != 0) return;
    auto left = std::exchange(_itemNodes, {});
    for (const record::MapItem& item : GameManager::getItemDatas(_map.View().grown(AroundView))) {
        if (_removedItemNodes.contains(item.key) || _opened.contains(item.key)) continue;
        const auto present = left.extract(item.key);
        _itemNodes[item.key] = present ? present.mapped() : addNode(item);
    }
    for (const auto& [key, node] : left) node->removeFromParent();
}

std::shared_ptr<ItemNode> MapItems::addNode(const record::MapItem& item) {
    const bool isLanded = !_landed.insert(item.key).second;
    auto node = std::make_shared<ItemNode>(item, isLanded);
    const Vec2 point = node->MapPoint();
    node->house = GameManager::judgeObjectIsInHouse(point);
    const Vec2 tile = GameManager::ConverToTilePoint(point);
    const uint32_t key = GrassKey(static_cast<int>(tile.x), static_cast<int>(tile.y));
    if (GameManager::getMapInfo()->GrowthGrass().contains(key)) node->grass = key;
    return _map.DynamicLayer().addChild(std::move(node), GameManager::getZorder(point.y));
}

void MapItems::updateItem(const Player& followed) {
    if (!followed.IsAlive()) return EventManager::dispatchEvent(HIDE_PICKUP_BTN{});
    const Vec2 from = followed.Movement().CurrPos();
    PlayerBoxes& boxes = followed.Boxes();
    float nearest = PickupDistance;
    ItemNode* chosen = nullptr;
    for (const auto& [key, node] : _itemNodes) {
        node->setVisible(isItemSeen(*node, followed.Sight()));
        if (node->isMarked || !node->isVisible()) continue;
        const bool isOffered = judgeItemIsCanbePickup(followed, *node);
        node->setCanbePickup(isOffered);
        if (!isOffered || !followed.IsSelf()) continue;
        const float distance = from.distanceTo(node->MapPoint());
        if (!node->IsBox()) {
            if (distance < nearest) {
                nearest = distance;
                chosen = node.get();
            }
        } else if (distance > PickupDistance) {
            if (boxes.Box() == node.get()) boxes.cancelOpenBox();
        } else if (!boxes.Box() && followed.isReallyStop()) {
            boxes.openBox(*node);
        }
    }
    chosen ? pickUp(followed, *chosen) : EventManager::dispatchEvent(HIDE_PICKUP_BTN{});
}

void MapItems::pickUp(const Player& self, ItemNode& item) const {
    // A prop that would replace another one is only offered, like a gun.
    const auto& held = self.Gear().Grenade();
    const bool isOther = item.Data().itemType == "grenade" && held && held->id != item.Id();
    if (item.IsGun() || isOther) return EventManager::dispatchEvent(SHOW_PICKUP_BTN{.item = &item});
    SendCG_PICK_UP_ITEM({.key = item.Key()});
    item.markRequested();
}

bool MapItems::judgeItemIsCanbePickup(const Player& player, const ItemNode& item) {
    const std::string& type = item.Data().itemType;
    if (item.Id() == FragmentItem || item.IsBox() || type == "gold" || type == "event") return true;
    if (item.IsGun()) {
        const Weapon* held = player.Attack().getWeapon(item.Id());
        return !held || held->Data().level < item.Data().level;
    }
    if (type.empty()) return false;
    const PlayerGear& gear = player.Gear();
    if (item.IsGrenade()) {
        const auto carried = gear.Grenades().find(item.Id());
        return carried == gear.Grenades().end() || carried->second.number < item.StackNumber();
    }
    const auto worn = gear.Equips().find(type);
    if (worn == gear.Equips().end()) return true;
    return type == "bandage" ? worn->second.number < item.StackNumber() : worn->second.level < item.Data().level;
}

} // namespace classic
