#include "app/layer/map/ShieldLayer.h"

#include <numeric>

#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerSight.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/ui/StencilClip.h"

namespace classic {
namespace {
constexpr int ShadeOpacity = 153;
constexpr float ShadeTime = 0.25f;

Rect boxOf(int house) {
    for (const HouseRecord& record : GameManager::getMapInfo()->HouseList()) {
        if (record.id == house && !record.box.empty())
            return std::accumulate(record.box.begin(), record.box.end(), record.box.front(),
                                   [](const Rect& a, const Rect& b) { return a.joined(b); });
    }
    return {};
}
} // namespace

ShieldLayer::ShieldLayer(const Node& mapLayer)
    : _mapLayer(mapLayer), _shade(ColorRect::create(Colors::Black)), _stencil(ColorRect::create(Colors::White)) {
    addChild(StencilClip::create({.stencil = _stencil, .inverted = true}))->addChild(_shade);
    setVisible(false);
}

void ShieldLayer::update(float /*dt*/) {
    const Player* player = GameManager::getDisplayPlayer();
    const std::optional<int> house = player ? player->Sight().house : std::nullopt;
    if (house && house != _house) enter(*house);
    _house = house;
    setVisible(house.has_value());
    if (house) follow();
}

void ShieldLayer::enter(int house) {
    _box = boxOf(house);
    _shade->stopAllActions();
    _shade->setOpacity(0);
    _shade->runAction(Actions::fadeTo(ShadeTime, ShadeOpacity));
}

void ShieldLayer::follow() {
    const Rect box = toWorld().inverse().apply(_mapLayer.toWorld().apply(_box));
    _stencil->setPosition(box.origin());
    _stencil->setSize(box.size());
    _shade->setSize({1.5f * Director::size().width, std::max(box.top(), 0.f)});
}

} // namespace classic
