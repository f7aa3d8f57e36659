#include "app/layer/map/MapGrass.h"

#include "app/manager/GameManager.h"
#include "app/mapinfo/MapRecords.h"
#include "engine/Actions.h"

namespace classic {
namespace {
constexpr int GrassRows = 3;
constexpr float GrassRowStep = 36;
constexpr Vec2 BelowGrassRows{64, -124}; // from the tile's upper left corner
constexpr float GrassFoot = 48;          // from a sprite's middle down to the ground
constexpr float GrassFadeTime = 0.2F;
constexpr int SeenThrough = 76;
} // namespace

void MapGrass::AddGrassTo(Node& layer) {
    const Vec2 base = GameManager::ConverToMapPoint(TileOfGrass(_id)) + BelowGrassRows;
    for (int i = 1; i <= GrassRows; ++i) {
        const Vec2 point = base + Vec2{0, GrassRowStep * i};
        const auto sprite = _pool.get();
        sprite->setOpacity(255);
        _sprites.push_back(layer.addChild(sprite, point, GameManager::getZorder(point.y - GrassFoot)));
    }
}

void MapGrass::SetTransparent(bool transparent) {
    if (std::exchange(_isTransparent, transparent) == transparent) return;
    for (const auto& sprite : _sprites) {
        sprite->stopAllActions();
        sprite->runAction(Actions::fadeTo(GrassFadeTime, transparent ? SeenThrough : 255));
    }
}

void MapGrass::Put() {
    for (auto& sprite : std::exchange(_sprites, {})) _pool.put(std::move(sprite));
}

} // namespace classic
