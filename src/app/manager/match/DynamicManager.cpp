#include "app/manager/match/DynamicManager.h"

#include "app/game/NodePool.h"
#include "engine/Modules.h"

namespace classic {
namespace {
struct SceneryPool {
    NodePool<DynamicNode> pool;
};
NodePool<DynamicNode>& sceneryPool() { return Modules::get<SceneryPool>().pool; }
} // namespace

DynamicNode::DynamicNode(const Id& picture) : Sprite("#" + picture), id(picture) { setAnchor(Anchor::BottomLeft); }

void DynamicNode::reuse(const DynamicRecord& record) {
    setPosition(record.position);
    setZ(record.zorder);
    setFlippedX(record.isFlippedX);
    setFlippedY(record.isFlippedY);
    setRotation(record.angle);
    setTag(record.tag);
    setVisible(true);
    setOpacity(255);
}

void DynamicManager::preloadDynamic() { sceneryPool() = {}; }
void DynamicManager::unloadDynamic() { sceneryPool().clear(); }

std::shared_ptr<DynamicNode> DynamicManager::getDynamic(const DynamicRecord& record) {
    if (auto pooled = sceneryPool().get(record)) return pooled;
    auto node = std::make_shared<DynamicNode>(record.id);
    node->reuse(record);
    return node;
}

void DynamicManager::recycleDynamic(const std::shared_ptr<DynamicNode>& node) { sceneryPool().put(node); }

} // namespace classic
