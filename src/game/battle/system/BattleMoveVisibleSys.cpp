#include "game/battle/system/BattleMoveVisibleSys.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/utility/SceneRoots.h"

namespace {
// People within this share of the view, to each side of the followed brawler, are shown.
constexpr float NearShare = 0.7f;
} // namespace

void BattleMoveVisibleSys::OnUpdate(float, float) {
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    if (!followC) return;
    const Vec2 center = followC->Entity()->Get<component::Point>()->Get();
    const Size reach = G_Utility::InMapWindowSize() * NearShare;
    for (const auto& visibleC : EntityManager::GetComponentArray<component::MoveVisible>()) {
        const auto* pointC = visibleC.Entity()->Get<component::Point>();
        auto* stateC = visibleC.Entity()->Get<component::StateSender>();
        if (!pointC || !stateC) continue;
        const Vec2 offset = pointC->Get() - center;
        if (std::abs(offset.x) < reach.width && std::abs(offset.y) < reach.height) {
            stateC->CleanState(AllStateIndex::Hide);
        } else {
            stateC->Push(AllStateIndex::Hide);
        }
    }
}
