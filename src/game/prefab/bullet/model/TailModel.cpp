#include "game/prefab/bullet/model/TailModel.h"

#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"
#include "game/prefab/bullet/model/BulletModel.h"

// Even without a delay it waits for an update: the bullet isn't placed yet.
void TailModel::OnJoin() {
    AddComponent<component::Delay>(Data<element::Tail>().delay, [this] { _OnPlay(); });
}

void TailModel::Start() {
    BulletOrnament::Start();
    _start = BulletPoint();
    _rad = BulletRad();
}

void TailModel::_OnPlay() {
    const auto trail = BulletAnimFactory::CreateTail(Data<element::Tail>().id, [this] { Leave(); });
    if (!trail) return Leave();
    trail->setRotation(RotationOf(_rad));
    SetEffect(trail, _start, 0);
}
