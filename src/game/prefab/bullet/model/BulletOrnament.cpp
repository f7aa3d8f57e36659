#include "game/prefab/bullet/model/BulletOrnament.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/model/WarnMarks.h"
#include "game/utility/SceneRoots.h"

void BulletOrnament::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    OnJoin();
}

float BulletOrnament::BulletRad() const {
    const auto* moveC = Owner().Get<component::Move>();
    return moveC ? moveC->rad : 0;
}

void BulletOrnament::SetEffect(std::shared_ptr<Node> effect, Vec2 at, int z) {
    _effect = std::move(effect);
    _effect->setPosition(at);
    G_Utility::AddPrefabToRoot(_effect, z);
}

void BulletOrnament::SetGroundEffect(std::shared_ptr<Node> effect) {
    SetEffect(std::move(effect), BulletPoint(), WarnMarks::GroundZ(BulletPoint().y));
}

void BulletOrnament::MoveEffectToBullet() {
    if (!_effect) return;
    _effect->setPosition(BulletPoint());
    _effect->setZ(WarnMarks::GroundZ(BulletPoint().y));
}

void BulletOrnament::RunAfter(float delay, std::function<void()> callFunc) {
    if (delay <= 0) return callFunc();
    AddComponent<component::Delay>(delay, std::move(callFunc));
}

void BulletOrnament::LeaveAfter(int updates) {
    auto& lifeC = AddComponent<component::DurationDestory>();
    lifeC.duration = updates;
    lifeC.callFunc = [this] { Leave(); };
}

void BulletOrnament::Leave() { G_SlotUtility::RemoveElement(ElementC()); }

void BulletOrnament::_OnExit() {
    if (_effect) _effect->removeFromParent();
}
