#include "app/layer/map/MapScenery.h"

#include "app/game/prefab/map/RoofPrefab.h"
#include "app/manager/GameManager.h"
#include "app/manager/match/DynamicManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerSight.h"
#include "engine/tilemap/TileMap.h"

namespace classic {
namespace {

constexpr int RoofZ = 5, MaskZ = 6; // among the map's layers
constexpr Vec2 Face{0, 70};         // above a player's feet
constexpr int SeeThrough = 110, FadeStep = 15;

} // namespace

MapScenery::~MapScenery() = default;

void MapScenery::Clear() {
    _shown = {};
    _dynamicNodes.clear();
    _roofs.clear();
    _mask.reset();
    _openHouse.reset();
}

void MapScenery::addRoofs(const TileMapInfo& info) {
    TileLayer* tiles = info.getMap().layer("roof");
    if (!tiles) return;
    for (const HouseRecord& house : info.HouseList()) {
        const auto roof = _roofs[house.id] = info.getMap().addChild(RoofPrefab::Create(house, *tiles), RoofZ);
        const float bottom = GameManager::getTilePosition({0, house.LastRow()}).y;
        roof->AddFrontTo(_map.DynamicLayer(), GameManager::getZorder(bottom));
    }
    tiles->setVisible(false);
    _mask = info.getMap().addChild(RoofMask::Create(info.getSize()), MaskZ);
}

void MapScenery::updateHouse(const Player& followed) {
    const std::optional<int> house = followed.IsDown() ? followed.Sight().house : std::nullopt;
    if (!_mask || house == _openHouse) return;
    const auto setOpen = [&](std::optional<int> id, bool open) {
        if (const auto roof = _roofs.find(id.value_or(0)); id && roof != _roofs.end()) roof->second->SetOpen(open);
    };
    setOpen(std::exchange(_openHouse, house), false);
    setOpen(house, true);
    std::vector<Rect> floors;
    for (const HouseRecord& record : GameManager::getMapInfo()->HouseList()) {
        if (record.id == house) floors = record.box;
    }
    _mask->Show(floors);
}

void MapScenery::seeThrough(const Player& followed) const {
    const Vec2 face = followed.toWorld(Face);
    for (const auto& [tag, node] : _dynamicNodes) {
        const bool covers = followed.IsDown() && node->z() > followed.z() && node->worldBox().contains(face);
        const int now = node->opacity();
        node->setOpacity(std::clamp(covers ? SeeThrough : 255, now - FadeStep, now + FadeStep));
    }
}

void MapScenery::updateDynamicData() {
    const Rect view = _map.View();
    if (std::exchange(_shown, view) == view) return;
    auto left = std::exchange(_dynamicNodes, {});
    for (const DynamicRecord& record : GameManager::getDynamicDatas(view)) {
        const auto present = left.extract(record.tag);
        const auto node = present ? present.mapped() : DynamicManager::getDynamic(record);
        if (!node->parent()) _map.DynamicLayer().addChild(node);
        _dynamicNodes[record.tag] = node;
    }
    for (const auto& [tag, node] : left) DynamicManager::recycleDynamic(node);
}

} // namespace classic
