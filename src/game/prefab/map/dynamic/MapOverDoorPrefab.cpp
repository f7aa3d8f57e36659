#include "game/prefab/map/dynamic/MapOverDoorPrefab.h"

#include "game/dungeon/GameModule.h"

std::shared_ptr<MapOverDoorPrefab> MapOverDoorPrefab::Create(const MapTrigger& entry) {
    return std::make_shared<MapOverDoorPrefab>(entry);
}

MapOverDoorPrefab::MapOverDoorPrefab(const MapTrigger& entry) : RoomDoor(entry) { setName("overDoor"); }

void MapOverDoorPrefab::AddPortalEffect() { AddLoop("game_portal_eff_c%d.png", 0, 19, 0.04f); }

void MapOverDoorPrefab::Ask(GameModule& game) { game.SendFinishNow(); }
