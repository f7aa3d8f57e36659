#include "game/prefab/map/MapPrefab.h"

#include <fmt/format.h>

#include "engine/tilemap/TileMap.h"
#include "game/prefab/map/battle/RoofMaskPrefab.h"
#include "game/prefab/map/dynamic/MapDoorPrefab.h"
#include "game/prefab/map/dynamic/MapOverDoorPrefab.h"

namespace {
constexpr float TwinDoorOffset = 200;

MapTrigger shifted(MapTrigger entry, float x) {
    entry.rect.x += x;
    for (Rect& body : entry.bodys) body.x += x;
    return entry;
}

// The ground outside the walls. It is visible because the camera keeps the hero in the middle.
std::shared_ptr<TileMap> surroundingsOf(const MapLayout& room) {
    auto around =
        TileMap::create(fmt::format("map/around_{}_{}x{}.tmx", room.floor, room.size.width, room.size.height));
    around->setPosition(room.size.center() - around->size().center());
    return around;
}
} // namespace

std::shared_ptr<MapPrefab> MapPrefab::Create() { return std::make_shared<MapPrefab>(); }

void MapPrefab::UpdateMap(const MapLayout& layout) {
    _layout = &layout;
    Clean();
    addChild(surroundingsOf(layout));
    addChild(TileMap::create(fmt::format("map/{}.tmx", layout.id)));
    _pieces.AddBodies(layout);
    _pieces.AddImgLayer(layout, false);
    _pieces.Add(RoofMaskPrefab::Create(layout.size));

    for (const MapTrigger& entry : layout.triggerAnimLayer) {
        if (entry.type != MapTrigger::ExitDoor) continue;
        const auto door = MapDoorPrefab::Create(entry);
        door->SetRed(_red);
        _pieces.Add(door);
        _exitDoors.emplace_back(door);
    }
}

void MapPrefab::Endless() {
    if (_exitDoors.empty() || !_exitDoors.front()) return;
    MapDoorPrefab& door = *_exitDoors.front();
    const MapTrigger entry = door.Data();
    door.SetData(shifted(entry, TwinDoorOffset));
    door.SetRed(true);
    door.AddGoTitle();
    AddOverDoor(shifted(entry, -TwinDoorOffset));
}

void MapPrefab::OverDoor() {
    for (const auto& door : std::exchange(_exitDoors, {})) {
        if (!door) continue;
        AddOverDoor(door->Data());
        door->Destory();
    }
}

int MapPrefab::Id() const { return _layout ? _layout->id : 0; }

void MapPrefab::Clean() {
    removeAllChildren();
    _pieces.Clean();
    _exitDoors.clear();
}

void MapPrefab::Destory() {
    Clean();
    removeFromParent();
}

void MapPrefab::AddOverDoor(const MapTrigger& entry) {
    const auto door = MapOverDoorPrefab::Create(entry);
    door->AddBackTitle();
    _pieces.Add(door);
}
