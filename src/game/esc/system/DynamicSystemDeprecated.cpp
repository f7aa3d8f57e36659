#include "game/esc/system/DynamicSystemDeprecated.h"

#include "config.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/body_d/BodyDefined2.h"
#include "game/prefab/body_d/ObstaclePrefab.h"
#include "game/prefab/body_d/OlderBodies.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr uint32_t Obstacle = G_BodyDefined::BodyTypes::Obstacle;

std::map<int, body_d::ObstacleBody*> obstaclesInView() {
    std::map<int, body_d::ObstacleBody*> found;
    G_Utility::QueryRect(G_Utility::FollowCameraRect(), Obstacle, [&](PhysicsBody& shape) {
        if (auto* body = dynamic_cast<body_d::ObstacleBody*>(body_d::BaseStaticBody::Of(shape)))
            found[body->Tag()] = body;
        return true;
    });
    return found;
}

} // namespace

void DynamicSystemDeprecated::OnUpdate(float, float) {
    const auto inView = obstaclesInView();
    std::erase_if(_shown, [&](const auto& entry) {
        const auto& [tag, sprite] = entry;
        if (inView.contains(tag)) return false;
        if (sprite) sprite->Destory();
        return true;
    });
    for (const auto& [tag, body] : inView) {
        if (_shown.contains(tag)) continue;
        const auto* bodyC = body->GetComponent<component::Body>();
        if (!bodyC && DEBUG > 1) Print("bodyComponent == nil");
        if (!bodyC || bodyC->type != Obstacle) continue;
        const auto sprite = ObstaclePrefab::Create(*body);
        G_Utility::AddPrefabToRoot(sprite);
        _shown[tag] = sprite;
    }
}
