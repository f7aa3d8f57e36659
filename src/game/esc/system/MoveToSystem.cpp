#include "game/esc/system/MoveToSystem.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

namespace {

void countPause(component::MoveToLine& lineC) {
    if (lineC.delayCount <= 0 || --lineC.delayCount > 0 || lineC.array.empty()) return;
    lineC.distance -= lineC.array.front().distance;
    lineC.array.erase(lineC.array.begin());
}

void steer(component::MoveToLine& lineC) {
    auto* moveC = lineC.Entity()->Get<component::Move>();
    const auto* pointC = lineC.Entity()->Get<component::Point>();
    if (!moveC || !pointC) return;
    countPause(lineC);
    if (lineC.array.empty()) {
        lineC.distance = 0;
        moveC->speed = 0;
        lineC.Disable();
        return;
    }
    component::MoveToLine::Waypoint& head = lineC.array.front();
    if (!head.rad) head.rad = DirectionOf(head.target - pointC->Get());
    moveC->rad = *head.rad;
}

} // namespace

void MoveToSystem::OnUpdate(float, float) {
    for (auto& lineC : EntityManager::GetComponentArray<component::MoveToLine>()) {
        if (lineC.IsEnable()) steer(lineC);
    }
}
