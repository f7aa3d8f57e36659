#include "game/prefab/map/MapPrefab.h"

#include <fmt/format.h>

#include "engine/Sprite.h"
#include "engine/tilemap/TileMap.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/map/dynamic/MapDoorPrefab.h"
#include "game/prefab/map/dynamic/MapOverDoorPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float TwinDoorOffset = 200;

MapTrigger shifted(MapTrigger entry, float x) {
    entry.rect.x += x;
    for (Rect& body : entry.bodys) body.x += x;
    return entry;
}
} // namespace

std::shared_ptr<MapPrefab> MapPrefab::Create() { return std::make_shared<MapPrefab>(); }

void MapPrefab::UpdateMap(const MapLayout& layout) {
    _layout = &layout;
    Clean();
    addChild(TileMap::create(fmt::format("map/{}.tmx", layout.id)));
    for (const Rect& wall : layout.bodys.wall) AddBody(WallBody::Create(wall.size()), wall);
    for (const Rect& water : layout.bodys.throughA) AddBody(RiversBody::Create(water.size()), water);

    for (const MapImage& image : layout.imgLayer) {
        const auto name = layout.textureMap.find(image.gid);
        if (name == layout.textureMap.end()) continue;
        auto sprite = Sprite::create("#" + name->second + ".png");
        sprite->setPosition(image.rect.center());
        AddToMap(std::move(sprite), G_Utility::GetZorder(image.rect.y));
    }

    for (const MapTrigger& entry : layout.triggerAnimLayer) {
        if (entry.type != MapTrigger::ExitDoor) continue;
        const auto door = MapDoorPrefab::Create(entry);
        door->SetRed(_red);
        AddToMap(door);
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
    for (const auto& piece : std::exchange(_pieces, {})) {
        if (piece) piece->removeFromParent();
    }
    _exitDoors.clear();
}

void MapPrefab::Destory() {
    Clean();
    removeFromParent();
}

void MapPrefab::AddToMap(std::shared_ptr<Node> piece, std::optional<int> z) {
    _pieces.emplace_back(piece);
    G_Utility::AddPrefabToRoot(std::move(piece), z);
}

void MapPrefab::AddBody(std::shared_ptr<Node> body, const Rect& area) {
    body->setPosition(area.center());
    _pieces.emplace_back(body);
    G_Utility::AddBodyToRoot(std::move(body));
}

void MapPrefab::AddOverDoor(const MapTrigger& entry) {
    const auto door = MapOverDoorPrefab::Create(entry);
    door->AddBackTitle();
    AddToMap(door);
}
