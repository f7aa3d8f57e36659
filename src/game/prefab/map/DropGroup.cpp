#include "game/prefab/map/DropGroup.h"

#include "engine/Node.h"
#include "engine/Random.h"

Vec2 DropGroup::RandomOffset() {
    const int x = Random::between(-140, 140);
    return {x, Random::between(-60, 0)};
}

void DropGroup::PickUp() {
    _asked = true;
    CheckPickUp();
}

void DropGroup::OnUpdate(float dt) {
    _untilLanded -= dt;
    CheckPickUp();
}

void DropGroup::CheckPickUp() {
    if (!_asked || _untilLanded >= 0 || std::exchange(_flying, true)) return;
    for (const Entry& thing : _things) {
        if (thing.node) thing.pickUp();
    }
}

bool DropGroup::IsDone() const {
    return std::none_of(_things.begin(), _things.end(), [](const Entry& thing) { return bool(thing.node); });
}

void DropGroup::Clean() {
    for (const Entry& thing : std::exchange(_things, {})) {
        if (thing.node) thing.node->removeFromParent();
    }
}
