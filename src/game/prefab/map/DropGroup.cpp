#include "game/prefab/map/DropGroup.h"

#include "engine/Node.h"
#include "engine/Random.h"
#include "game/GameObject.h"
#include "game/prefab/map/info/MapLayout.h"

Vec2 DropGroup::RandomPlace(Vec2 point) {
    const int x = Random::between(-140, 140);
    const Vec2 place = point + Vec2{x, Random::between(-60, 0)};
    const GameObject* game = GameObject::Current();
    const MapLayout* map = game ? game->MapInfo() : nullptr;
    return map ? map->Landing(point, place) : place;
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
