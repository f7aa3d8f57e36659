#include "app/layer/map/MapAirdrops.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/map/MapItems.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/prop/ItemNode.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Sprite.h"

namespace classic {
namespace {
constexpr int SupplyBox = 4004, TreasureBox = 4005;
} // namespace

void MapAirdrops::Listen() {
    hear(&MapAirdrops::receiveAirdropPlane);
    hear(&MapAirdrops::receiveDeleteAirdropArea);
    hear(&MapAirdrops::receiveOpenBox);
}

void MapAirdrops::receiveAirdropPlane(const GC_START_AIRBOX& drop) {
    // The mark is found again by the box's position, which has no fractions.
    const Vec2 point{std::trunc(drop.boxPointX), std::trunc(drop.boxPointY)};
    _airdropArea.push_back(_map.DynamicLayer().addChild(Sprite::create("#airdrop_area.png"), point));
    EventManager::dispatchEvent(ADD_AIRDROP_PLANE{.data = &drop});
}

void MapAirdrops::receiveDeleteAirdropArea(const DELETE_AIRDROP_AREA& area) {
    const auto found = std::ranges::find(_airdropArea, Vec2{area.x, area.y}, &Node::position);
    if (found == _airdropArea.end()) return;
    (*found)->removeFromParent();
    _airdropArea.erase(found);
}

void MapAirdrops::receiveOpenBox(const GC_OPEN_BOX& box) {
    EventManager::dispatchEvent(HIDE_OPENBOX_NOTICE{.key = box.key});
    const bool isOpened = box.success == 1;
    if (Player* opener = GameManager::getPlayer(box.userId)) {
        if (isOpened) {
            std::shared_ptr<ItemNode> node = _items.takeBox(box.key);
            if (!node) {
                const int id = box.isGold == 1 ? TreasureBox : SupplyBox;
                node =
                    std::make_shared<ItemNode>(record::MapItem{.id = id, .key = box.key, .x = box.x, .y = box.y}, true);
                _map.DynamicLayer().addChild(node, GameManager::getZorder(box.y));
            }
            if (opener->IsSelf()) {
                EventDataStatistics::event("openBoxSuccess", Json::object({{"gameType", GameManager::getGameMode()},
                                                                           {"boxType", node->Data().itemType}}));
            }
            node->opened(opener, box);
        }
        opener->Boxes().successOpenBox(isOpened);
    }
    EventManager::dispatchEvent(REMOVE_AIRDROP_TIP{.key = box.key});
}

} // namespace classic
