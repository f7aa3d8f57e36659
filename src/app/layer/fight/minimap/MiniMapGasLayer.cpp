#include "app/layer/fight/minimap/MiniMapGasLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/layer/map/MapGas.h"
#include "app/manager/GameManager.h"
#include "engine/Sprite.h"
#include "game/prefab/map/battle/GasPicture.h"
#include "game/ui/battle/map/MiniMapMarks.h"

namespace classic {
namespace {
constexpr float MiniGasRim = 1.5F;
constexpr float NoSafeRadius = 1; // marks the last zone, where no place is safe
} // namespace

MiniMapGasLayer::MiniMapGasLayer(float ratio)
    : _ratio(ratio), _gas(addChild(std::make_shared<GasPicture>(MiniGasRim))) {
    _gas->setVisible(false);
}

void MiniMapGasLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<ADD_MINI_SAFE_AREA>(this, &MiniMapGasLayer::receiveSafeArea);
    pushEventListener<REMOVE_MINI_SAFE_AREA>(
        [this](const REMOVE_MINI_SAFE_AREA& areas) { removeSafeAreas(areas.tag); });
}

// Between the announcement of a zone and the gas's next move, the picture stays as it is.
void MiniMapGasLayer::update(float /*dt*/) {
    const MapLayer* map = GameManager::getMapLayer();
    const GasCircle* circle = map ? map->Gas() : nullptr;
    if (!circle || !circle->reached) return;
    _gas->setVisible(true);
    _gas->setPosition(circle->reached->center * _ratio);
    _gas->SetRadius(std::max(circle->reached->radius, 0.F) * _ratio);
}

void MiniMapGasLayer::receiveSafeArea(const ADD_MINI_SAFE_AREA& area) {
    if (_safeAreas.contains(area.tag)) return;
    const float radius = area.safeRadius * _ratio;
    const Vec2 center = area.safeCenterPos * _ratio;
    const auto zone = _safeAreas[area.tag] = addChild(Node::create(GameManager::getMapContentSize() * _ratio));
    if (area.isAddSignal) EventManager::dispatchEvent(ADD_ALERT_SIGNAL{area.safeCenterPos, radius, 1});
    if (area.safeRadius == NoSafeRadius) {
        addNoSafeZone(*zone, center);
        return;
    }
    zone->addChild(Sprite::create("#mini_safe_2.png"), {.at = center, .scale = radius / MiniSafeCircleRadius});
    if (area.isAddSignal) announceSafeZone(*zone, center, radius);
}

void MiniMapGasLayer::removeSafeAreas(int tag) {
    const auto end = _safeAreas.upper_bound(tag);
    for (auto area = _safeAreas.begin(); area != end; ++area) area->second->removeFromParent();
    _safeAreas.erase(_safeAreas.begin(), end);
}

} // namespace classic
