#include "game/esc/system/PrefabSystem.h"

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/Slot.h"

namespace {

struct Load {
    int elements = 0;
    int prefabs = 0;
    int withoutSlot = 0;
};

Load measure() {
    Load load;
    for (const auto& prefabC : EntityManager::GetComponentArray<component::Prefab>()) {
        ++load.prefabs;
        if (auto* slotC = prefabC.Entity()->Get<component::Slot>()) {
            slotC->Each([&](component::Element&) { ++load.elements; });
        } else {
            ++load.withoutSlot;
        }
    }
    return load;
}

} // namespace

void PrefabSystem::OnUpdate(float tick, float dt) {
    for (const auto& prefabC : EntityManager::GetComponentArray<component::Prefab>()) {
        if (BasePrefab* prefab = prefabC.Entity()->Prefab()) prefab->OnUpdate(tick, dt);
    }
    if (!std::exchange(_isPrint, false)) return;
    const Load load = measure();
    Print("debugCount: {}, prefabCount: {}, nilCount: {}", load.elements, load.prefabs, load.withoutSlot);
}
