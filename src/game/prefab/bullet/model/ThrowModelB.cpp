#include "game/prefab/bullet/model/ThrowModelB.h"

#include "engine/Actions.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/model/BulletModel.h"

namespace {

// The data's `height` and `scale` are for a flight of this many seconds; a longer flight goes higher.
constexpr float ReferenceFlight = 0.28f;

Action flight(const element::Warn& data, Vec2 start, Vec2 end) {
    using namespace Actions;
    const float seconds = data.speed > 0 ? start.distanceTo(end) / data.speed : 0;
    const Vec2 rise{0, seconds / ReferenceFlight * data.height};
    const float peakScale = seconds / ReferenceFlight * data.scale;
    return parallel({bezierTo(seconds, start + rise, end + rise, end),
                     sequence({scaleTo(seconds / 3, peakScale), scaleTo(seconds * 0.8f - seconds / 3, 1)}),
                     rotateBy(seconds, 180)});
}

} // namespace

void ThrowModelB::OnJoin() {
    RunAfter(Data<element::Warn>().showDelay, [this] { DelayFinish(); });
}

void ThrowModelB::DelayFinish() {
    const auto& data = Data<element::Warn>();
    const auto* bullet = Owner().Prefab<FixedBulletPrefab>();
    const auto object = bullet ? TakeFlyBullet(data.model) : nullptr;
    if (!object) return;
    const Vec2 start = bullet->StartPoint().value_or(BulletPoint());
    object->Play();
    object->setRotation(180);
    SetEffect(object, start, BulletModel::TopZ);
    object->runAction(Actions::sequence(
        {flight(data, start, bullet->EndPoint().value_or(start)), Actions::call([this] { Land(); })}));
}

void ThrowModelB::Land() {
    if (auto* delayC = Owner().Get<component::Delay>()) delayC->temp = delayC->delay = 0;
}
