#include "app/layer/map/MapMechanisms.h"

#include "app/game/prefab/bullet/MatchBullet.h"
#include "app/game/prefab/bullet/types/BulletRebound.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/trigger/TriggerFactory.h"
#include "engine/physics/Physics.h"

namespace classic {

void MapMechanisms::Listen() { hear(&MapMechanisms::receiveTrigger); }

void MapMechanisms::updateMapTrigger(const Rect& view) {
    auto left = std::exchange(_triggerNodes, {});
    for (const TrapRecord& trap : GameManager::judgeRectTriggerCollision(view)) {
        const auto present = left.extract(trap.name);
        if (const auto node = present ? present.mapped() : createTrigger(trap)) _triggerNodes[trap.name] = node;
    }
    for (const auto& [name, node] : left) node->removeFromParent();
}

std::shared_ptr<BaseTrigger> MapMechanisms::createTrigger(const TrapRecord& trap) const {
    using TriggerFactory::TrapLayer;
    const auto node = TriggerFactory::createByName(trap);
    if (!node) return nullptr;
    node->setName(trap.name);
    const TrapLayer layer = TriggerFactory::layerOf(trap);
    Node& parent = layer == TrapLayer::Floor  ? _map.FloorLayer()
                   : layer == TrapLayer::High ? _map.HighLayer()
                                              : _map.DynamicLayer();
    return parent.addChild(node);
}

void MapMechanisms::updateMapTriggerCollision(float dt, const Player* followed) {
    if (!followed || !followed->IsAlive() || !followed->IsDown()) return;
    const Vec2 at = followed->Movement().CurrPos();
    const float width = followed->data.collisionWidth, height = followed->data.collisionHeight;
    const Rect feet{at.x - width / 2, at.y, width, height * 0.3F};
    for (const auto& [name, node] : _triggerNodes) {
        node->updateIntervalTime(dt);
        if (!node->getTriggerBox().intersects(feet)) continue;
        if (node->isSwitch()) {
            SendCG_TRIGGER({.tiggerName = name});
        } else if (node->isActivate() && node->addSkipPlayer(*followed)) {
            SendCG_TRIGGER_HIT({.tiggerName = name});
        }
    }
}

void MapMechanisms::receiveTrigger(const GC_TRIGGER& message) {
    const auto node = _triggerNodes.find(message.tiggerName);
    if (node != _triggerNodes.end()) node->second->activate();
}

void MapMechanisms::receiveBounceBullet(int64_t userId, int bulletId, float radius) const {
    const Player* player = GameManager::getPlayer(userId);
    if (!player) return;
    std::vector<std::shared_ptr<Entity>> bullets;
    Physics::queryRect(Rect::around(player->Movement().CurrPos() + Player::WeaponPos, {2 * radius, 2 * radius}),
                       {.layers = GameDefined::Layers::Bullet}, [&](PhysicsBody& body) {
                           Entity* entity = EntityOf(body);
                           const auto* shot = entity ? entity->GetComponent<ActiveComponents::Bullet>() : nullptr;
                           if (shot && shot->weaponId == bulletId) bullets.push_back(entity->shared_from_this());
                           return true;
                       });
    for (const auto& bullet : bullets) {
        bullet->AddComponent<ActiveComponents::Rebound>().brawlerId = userId;
        if (auto* node = dynamic_cast<MatchBullet*>(bullet->GetPrefab())) BulletRebound::Rebound(*node);
    }
}

} // namespace classic
