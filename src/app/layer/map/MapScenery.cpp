#include "app/layer/map/MapScenery.h"

#include "app/game/prefab/map/RoofPrefab.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerSight.h"
#include "engine/Sprite.h"
#include "engine/tilemap/TileMap.h"

namespace classic {
namespace {

constexpr int RoofZ = 5, MaskZ = 6; // among the map's layers

std::shared_ptr<Node> createDynamic(const DynamicRecord& record) {
    const auto sprite = Sprite::create("#" + record.id);
    sprite->setAnchor(Anchor::BottomLeft);
    sprite->setPosition(record.position);
    sprite->setFlippedX(record.isFlippedX);
    sprite->setFlippedY(record.isFlippedY);
    sprite->setRotation(record.angle);
    return sprite;
}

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
        _roofs[house.id] = info.getMap().addChild(RoofPrefab::Create(house, *tiles), RoofZ);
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

void MapScenery::updateDynamicData() {
    const Rect view = _map.View();
    if (std::exchange(_shown, view) == view) return;
    std::map<int, std::shared_ptr<Node>> left = std::exchange(_dynamicNodes, {});
    for (const DynamicRecord& record : GameManager::getDynamicDatas(view)) {
        const auto present = left.extract(record.tag);
        _dynamicNodes[record.tag] =
            present ? present.mapped() : _map.DynamicLayer().addChild(createDynamic(record), record.zorder);
    }
    for (const auto& [tag, node] : left) node->removeFromParent();
}

} // namespace classic
