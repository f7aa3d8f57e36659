#include "game/prefab/map/battle/BattleMapPrefab.h"

#include <fmt/format.h>

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/tilemap/TileMap.h"
#include "game/GameDefined.h"
#include "game/battle/BattleGameDefined.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/battle/ImgObjPrefab.h"
#include "game/prefab/map/battle/MapGreenPrefab.h"
#include "game/prefab/map/battle/RoofMaskPrefab.h"
#include "game/prefab/map/battle/RoomPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/tables/GameData.h"
#include "game/utility/SceneRoots.h"

namespace {

// The zoom is GroundZoom on the ground and HighZoom at HighZoomHeight, and changes evenly with the height.
constexpr float GroundZoom = 1, HighZoom = 0.5f, HighZoomHeight = 1500;
constexpr float FarthestZoom = 0.25f;

float zoomAt(float height) {
    return std::max(FarthestZoom, HighZoom + (GroundZoom - HighZoom) * (1 - height / HighZoomHeight));
}

} // namespace

std::shared_ptr<BattleMapPrefab> BattleMapPrefab::Create() { return std::make_shared<BattleMapPrefab>(); }

BattleMapPrefab::BattleMapPrefab() : BasePrefab("BattleMapPrefab") {
    listen<BattleStateChange>(this, [this](const BattleStateChange& event) {
        _stopScale = event.state == G_GameDefined::BattleState::Down;
        if (_stopScale) G_Utility::SetScale(GroundZoom);
    });
}

void BattleMapPrefab::UpdateMap(const MapLayout& layout) {
    _mapInfo = &layout;
    AddComponent<component::MapItems>();
    AddComponent<component::BombArea>().Disable();
    _AddViewGrid(layout.size);
    _AddGround(layout.id);
    _pieces.AddBodies(layout);
    for (const MapImageTable::Object& object : MapTables::Images(layout.id)->objects)
        _pieces.Add(ImgObjPrefab::Create(object));
    _AddGrass(layout);
    _AddHouses(layout);
    G_Utility::SetScale(GroundZoom);
    AddComponent<component::Prefab>();
}

// The camera looks far over the map's edge, above all from the plane; the forest or the sea goes on there.
void BattleMapPrefab::_AddGround(int id) {
    const auto map = addChild(TileMap::create(fmt::format("map/{}.tmx", id)));
    if (TileLayer* floor = map->layer("floor")) floor->repeatEdges(2);
}

void BattleMapPrefab::_AddViewGrid(Size size) {
    auto& grid = AddComponent<component::ViewGrid>();
    grid.width = std::ceil(size.width / static_cast<float>(grid.col));
    grid.height = std::ceil(size.height / static_cast<float>(grid.row));
    grid.array.resize(grid.row * grid.col);
    grid.show.resize(grid.row * grid.col);
}

void BattleMapPrefab::_AddGrass(const MapLayout& layout) {
    auto& green = AddComponent<component::MapGreen>();
    for (const MapGrass& entry : layout.green) {
        const auto tile = MapGreenPrefab::Create();
        const int key = MapGreenPrefab::Key(entry.position);
        tile->Start(entry.position.x, entry.position.y, key);
        green.kv[key] = tile;
        _pieces.Add(tile);
    }
}

// The front walls are part of the ground. The roofs, and the mask above them, hide the brawlers inside.
void BattleMapPrefab::_AddHouses(const MapLayout& layout) {
    auto& rooms = AddComponent<component::MapRoom>();
    const auto faces = addChild(Node::create());
    const auto roofs = Node::create();
    for (const MapHouse& house : layout.roomLayer) {
        const auto room = roofs->addChild(RoomPrefab::Create(layout.id, house));
        room->AddToFace(*faces);
        room->SetIndex(static_cast<int>(rooms.map.size()) + 1);
        rooms.map[room->Index()] = room;
    }
    _pieces.AddRoof(roofs);
    _pieces.AddRoof(RoofMaskPrefab::Create(layout.size));
}

int BattleMapPrefab::Id() const { return _mapInfo ? _mapInfo->id : 0; }

// The camera follows one entity at a time: the plane, or a brawler. The entity has a height only while it is in the
// air.
void BattleMapPrefab::OnUpdate(float, float) {
    if (_stopScale) return;
    for (const auto& followC : EntityManager::GetComponentArray<component::FollowTarget>()) {
        if (const auto* heightC = followC.Entity()->GetEnabled<component::AirHeight>())
            G_Utility::SetScale(zoomAt(heightC->height));
    }
}

void BattleMapPrefab::Clean() {
    removeAllChildren();
    _pieces.Clean();
    const auto* items = GetComponent<component::MapItems>();
    if (!items) return;
    for (const auto& [type, prefabs] : std::map(items->prefabTypeMap)) {
        for (const auto& [key, item] : prefabs) {
            if (item) item->Destroy();
        }
    }
}

void BattleMapPrefab::Destory() {
    Clean();
    Destroy();
}

std::string BattleMapPrefab::_DumpTestMap(const GC_SYN_ITEMS& data) const {
    if (!_mapInfo) return {};
    std::map<Vec2, std::string, decltype([](Vec2 a, Vec2 b) { return std::pair(a.x, a.y) < std::pair(b.x, b.y); })>
        areaOf;
    for (const MapItemArea& area : _mapInfo->itemAreas) {
        for (const Vec2 point : area.points) areaOf[point] = area.name;
    }
    std::map<std::string, std::map<int, int>> counts; // by area and item id
    for (const record::MapItem& item : data.addedItems) {
        const auto area = areaOf.find({item.x, item.y});
        if (area != areaOf.end() && G_Utility::GetMapItems(item.id)) ++counts[area->second][item.id];
    }

    std::string text;
    for (const auto& [area, items] : counts) {
        int total = 0;
        std::string lines;
        for (const auto& [id, count] : items) {
            const MapItemData& kind = *G_Utility::GetMapItems(id);
            total += count;
            lines += fmt::format("{:10}{}等级:{}数量:{}\n", "",
                                 BattleGameDefined::ConverItemTypeString(kind.type).value_or(""), kind.level, count);
        }
        text += fmt::format("\n{:6}{}, 数量:{}\n{}", "", area, total, lines);
    }
    return text;
}
