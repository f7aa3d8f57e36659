#include "game/esc/system/ChaserSystem.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

namespace {

constexpr Vec2 TargetsMiddle{0, 30};

void End(component::Chaser& chaserC) {
    chaserC.Disable();
    RunCallback(chaserC.callFuncEnd);
}

void Steer(component::Chaser& chaserC, float dt) {
    const auto* pointC = chaserC.Entity()->Get<component::Point>();
    auto* moveC = chaserC.Entity()->Get<component::Move>();
    if (!pointC || !moveC) return;
    if (!chaserC.targetPointC) return End(chaserC);

    const Vec2 way = chaserC.targetPointC->Get() + TargetsMiddle - pointC->Get();
    const float distance = way.length();
    if (distance < chaserC.nearRange && std::exchange(chaserC.type, 1) != 1) RunCallback(chaserC.callFuncNear);
    // In long frames a fast chaser would otherwise jump back and forth across its goal forever.
    const bool overshoots = moveC->speed * dt > distance + chaserC.endRange;
    if (distance > chaserC.endRange && !overshoots) {
        moveC->rad = DirectionOf(way);
        return;
    }
    moveC->Disable();
    End(chaserC);
}

} // namespace

void ChaserSystem::OnUpdate(float, float dt) {
    for (auto& chaserC : EntityManager::GetComponentArray<component::Chaser>()) {
        if (chaserC.IsEnable()) Steer(chaserC, dt);
    }
}
