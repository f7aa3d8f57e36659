#include "game/prefab/map/battle/RoomPrefab.h"

#include "engine/Actions.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/prefab/map/battle/RoomTiles.h"
#include "game/prefab/map/info/MapTables.h"

namespace {
constexpr float RoofFadeTime = 0.15f;
// A brawler is inside if this part of the body is on a floor. The rectangle is relative to the feet.
constexpr Rect InsideProbe{-20, 20, 30, 30};
} // namespace

std::shared_ptr<RoomPrefab> RoomPrefab::Create(int mapId, const MapHouse& data) {
    return std::make_shared<RoomPrefab>(mapId, data);
}

RoomPrefab::RoomPrefab(int mapId, const MapHouse& data) : _data(data) {
    BattleResModule& resource = BattleGameModule::Current()->Resource();
    if (!resource.GetRoom(mapId, data.id)) {
        const MapLayout& layout = *MapTables::Layout(mapId);
        resource.PutRoom({mapId, data.id, std::make_shared<RoomTiles>(layout, data.roof),
                          std::make_shared<RoomTiles>(layout, data.face)});
    }
    const BattleResModule::Room& room = *resource.GetRoom(mapId, data.id);
    _roof = room.roof;
    _face = room.face;
}

void RoomPrefab::AddToFace(Node& faceRoot) {
    addChild(_roof);
    faceRoot.addChild(_face);
}

std::vector<int> RoomPrefab::IncludeBox(float x, float y) const {
    const Rect probe{x + InsideProbe.x, y + InsideProbe.y, InsideProbe.width, InsideProbe.height};
    std::vector<int> keys;
    for (size_t i = 0; i < _data.bodys.size(); ++i) {
        const Rect& floor = _data.bodys[i];
        if (floor.contains(probe.origin()) && floor.contains({probe.right(), probe.top()}))
            keys.push_back(_index * BoxKeysPerHouse + static_cast<int>(i) + 1);
    }
    return keys;
}

const Rect& RoomPrefab::GetBox(int boxKey) const { return _data.bodys.at(boxKey % BoxKeysPerHouse - 1); }

void RoomPrefab::InRoom() {
    ++_openBoxes;
    _Fade(false);
}

void RoomPrefab::OutRoom() {
    if (--_openBoxes <= 0) _Fade(true);
}

void RoomPrefab::_Fade(bool shown) {
    if (std::exchange(_isShow, shown) == shown) return;
    for (const auto& part : {_roof, _face}) {
        part->stopAllActions();
        part->runAction(shown ? Actions::fadeIn(RoofFadeTime) : Actions::fadeOut(RoofFadeTime));
    }
}

void RoomPrefab::SetScale(float scale) {
    _roof->setScale(scale);
    _face->setScale(scale);
}

void RoomPrefab::Destroy() {
    _face->removeFromParent();
    removeFromParent();
}
