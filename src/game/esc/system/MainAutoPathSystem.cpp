#include "game/esc/system/MainAutoPathSystem.h"

#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/info/MapTables.h"

namespace {
void pushStick(Vec2 offset) { controller::post(controller::MoveStickUpdate{offset, DirectionOf(offset)}); }

bool crosses(const Rect& area, Vec2 from, Vec2 to) {
    constexpr int Samples = 40;
    for (int i = 0; i <= Samples; ++i) {
        if (area.contains(lerp(from, to, static_cast<float>(i) / Samples))) return true;
    }
    return false;
}

// The square before a portal is free, so the way round leads by one of its lower corners or by both.
Vec2 roundPortal(const Rect& portal, Vec2 from, Vec2 to) {
    constexpr float Berth = 45;
    const Rect kept = portal.grown(Berth - 10);
    if (kept.contains(from) || !crosses(kept, from, to)) return to;
    const Vec2 left{portal.x - Berth, portal.y - Berth}, right{portal.right() + Berth, portal.y - Berth};
    const bool isRightwards = to.x > portal.center().x;
    const Vec2 last = isRightwards ? right : left;
    return crosses(kept, from, last) ? (isRightwards ? left : right) : last;
}

// Where to walk now: whoever is on the way to a building doesn't enter the portal between.
Vec2 nextPoint(const component::AutoPath& path, Vec2 from) {
    using namespace G_GameDefined::TriggerTypes;
    for (const MapTrigger& place : MapTables::map_main().triggerAnimLayer) {
        if ((place.type != Sports && place.type != Dungeon) || place.type == path.targetType) continue;
        const Vec2 next = roundPortal(place.bodys.front(), from, *path.target);
        if (next != *path.target) return next;
    }
    return *path.target;
}
} // namespace

bool MainAutoPathSystem::CheckBrawler() {
    if (!_brawlerE || _brawlerE->IsRemoved()) _brawlerE = EntityManager::GetBrawlerEntity();
    return static_cast<bool>(_brawlerE);
}

void MainAutoPathSystem::OnUpdate(float, float) {
    if (!CheckBrawler()) return;
    const auto* pathC = _brawlerE->Get<component::AutoPath>();
    if (!pathC) return;
    if (!pathC->IsEnable()) {
        pushStick({});
        EntityManager::RemoveComponent<component::AutoPath>(*_brawlerE);
    } else if (pathC->target) {
        const Vec2 place = _brawlerE->Get<component::Point>()->Get();
        pushStick(nextPoint(*pathC, place) - place);
    }
}
