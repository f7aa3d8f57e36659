#include "game/prefab/map/exp/MapExpGroup.h"

#include "game/prefab/map/exp/MapExpPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float LandingTime = 0.68f;
// The number of balls comes from a value of the server, so it needs a limit. The balls themselves are worth nothing.
constexpr int MostBalls = 200;
} // namespace

MapExpGroup::MapExpGroup(Vec2 point, int count) : DropGroup(LandingTime) {
    for (int i = 0; i < std::min(count, MostBalls); ++i) {
        const auto ball = MapExpPrefab::Create();
        ball->setPosition(RandomPlace(point));
        G_Utility::AddPrefabToRoot(ball, G_Utility::GetZorder(ball->position().y));
        Add(ball);
    }
}
