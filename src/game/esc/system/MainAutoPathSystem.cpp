#include "game/esc/system/MainAutoPathSystem.h"

#include "engine/Find.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/info/MapTables.h"

namespace {
void pushStick(Vec2 offset) { controller::post(controller::MoveStickUpdate{offset, DirectionOf(offset)}); }
} // namespace

bool MainAutoPathSystem::CheckBrawler() {
    if (!_brawlerE || _brawlerE->IsRemoved()) _brawlerE = EntityManager::GetBrawlerEntity();
    return static_cast<bool>(_brawlerE);
}

// All portals except the target count as walls, so that the hero doesn't enter one on the way.
const Floor& MainAutoPathSystem::floorTowards(int building) {
    using namespace G_GameDefined::TriggerTypes;
    constexpr float Berth = 10; // a walker's trigger box is wider than his feet
    if (const Floor* floor = findIn(_floors, building)) return *floor;
    MapLayout village = MapTables::map_main();
    for (const MapTrigger& place : village.triggerAnimLayer) {
        const bool isPortal = place.type == Sports || place.type == Dungeon;
        if (isPortal && place.type != building) village.bodys.wall.push_back(place.bodys.front().grown(Berth));
    }
    return _floors.emplace(building, Floor(village, village.size.center())).first->second;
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
        pushStick(floorTowards(pathC->targetType.value_or(0)).wayTo(*pathC->target, place).front() - place);
    }
}
