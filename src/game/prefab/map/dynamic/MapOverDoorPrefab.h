// The door in a dungeon's last room that ends the run.
#pragma once

#include "game/prefab/map/dynamic/RoomDoor.h"

class MapOverDoorPrefab : public RoomDoor {
public:
    static std::shared_ptr<MapOverDoorPrefab> Create(const MapTrigger& entry);

    explicit MapOverDoorPrefab(const MapTrigger& entry);

    void AddBackTitle() { AddTitle("backtown"); }

private:
    void AddPortalEffect() override;
    void Ask(GameModule& game) override;
};
