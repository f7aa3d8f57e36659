#include "game/prefab/bullet/model/Dwellers.h"

#include "game/prefab/body/HitBrawlerData.h"

void Dwellers::OnContact(BodyDefined::CollisionTypes type, Body& other, int interval) {
    if (type == BodyDefined::CollisionTypes::Begin) {
        const auto brawler = BodyDefined::CreateHitBrawlerDataByBody(other);
        if (brawler) _inside.push_back({.id = brawler->id, .body = &other, .dtTemp = interval});
        return;
    }
    // The search compares bodies, because a brawler who leaves by dying may no longer have an id.
    const auto leaver =
        std::find_if(_inside.begin(), _inside.end(), [&](const Dweller& d) { return d.body == &other; });
    if (leaver != _inside.end()) _inside.erase(leaver);
}
