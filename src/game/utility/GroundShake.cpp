#include "game/utility/GroundShake.h"

#include "engine/Actions.h"
#include "engine/Node.h"
#include "engine/Random.h"
#include "game/GameDefined.h"

void shakeGround(Vec2 far, float stepTime) {
    using namespace Actions;
    Node* ground = G_GameDefined::slots().PrefabActionRoot.get();
    if (!ground || ground->runningActions() > 0) return;
    const Vec2 out = Random::between(0, 1) ? far : -far;
    ground->runAction(
        sequence({moveTo(stepTime, out), moveTo(stepTime, -out), moveTo(stepTime, out / 2), moveTo(stepTime, {})}));
}
