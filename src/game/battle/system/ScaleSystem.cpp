#include "game/battle/system/ScaleSystem.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"

namespace {

// A center that is still on its way is put on its target, so that every step ends with the announced circle.
void finishGasStep(component::GasCircle& gasC) {
    gasC.radius = gasC.toRadius;
    gasC.Disable();
    const Entity& entity = *gasC.Entity();
    if (auto* moveC = entity.Get<component::Move>()) moveC->Disable();
    auto* lineC = entity.Get<component::MoveToLine>();
    if (!lineC || lineC->array.empty()) return;
    entity.Get<component::Point>()->Set(lineC->array.back().target);
    lineC->array.clear();
}

} // namespace

void ScaleSystem::OnUpdate(float tick, float) {
    if (!IsEnable()) return;
    for (auto& gasC : EntityManager::GetComponentArray<component::GasCircle>()) {
        if (!gasC.IsEnable()) continue;
        const bool isShrinking = gasC.toRadius < gasC.radius;
        gasC.radius += tick * gasC.speed;
        if (isShrinking ? gasC.radius <= gasC.toRadius : gasC.radius >= gasC.toRadius) finishGasStep(gasC);
    }
}
