#include "game/battle/system/AirHeightSystem.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"

// The component stays enabled for one update at height 0, in which the map zooms in fully.
void AirHeightSystem::OnUpdate(float tick, float) {
    for (auto& heightC : EntityManager::GetComponentArray<component::AirHeight>()) {
        if (!heightC.IsEnable()) continue;
        if (heightC.height <= 0) {
            heightC.Disable();
            EntityManager::RemoveComponent<component::SendPosition>(*heightC.Entity());
        } else {
            heightC.height = std::max(0.f, heightC.height - heightC.speed * tick);
        }
    }
}
