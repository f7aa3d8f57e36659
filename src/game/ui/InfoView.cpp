#include "game/ui/InfoView.h"

#include "engine/Director.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/utility/SceneRoots.h"

namespace {

Vec2 toScreen(Vec2 point) {
    const auto* cameraC = EntityManager::GetComponent<component::FollowCamera>();
    const auto* eyeC = cameraC ? cameraC->Entity()->Get<component::Point>() : nullptr;
    if (!eyeC) return Director::center();
    const float scale = G_GameDefined::slots().Scale;
    const Size view = G_Utility::InMapViewSize();
    return point * scale - eyeC->Get() + Vec2{view.width, view.height} * (G_GAME_CONFIG::OFFSET() * scale);
}

} // namespace

void InfoView::AddPositionNode(const std::shared_ptr<PositionNode>& node, int z) {
    _positionNodes.emplace_back(addChild(node, z));
}

void InfoView::OnUpdate(float) {
    std::erase_if(_positionNodes, [](const Weak<PositionNode>& node) { return !node; });
    for (const Weak<PositionNode>& node : _positionNodes) node->setPosition(toScreen(node->GetRootPos()));
}
