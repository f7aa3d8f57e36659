#include "app/layer/map/MapGas.h"

#include "app/events/ClassicMapEvents.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "game/prefab/map/battle/GasPicture.h"

namespace classic {
namespace {
constexpr int GasZ = 20; // over the players, below the clouds
constexpr float GasRim = 12;
} // namespace

void MapGas::Listen() {
    hear(&MapGas::receiveGasReady);
    _map.pushEventListener<GC_GAS_SPREAD>([this](const GC_GAS_SPREAD& spread) { receiveGasMove(spread, 0); });
}

void MapGas::addGasLayer() {
    if (_picture) return;
    _picture = _map.addChild(std::make_shared<GasPicture>(GasRim), GasZ);
    _picture->setVisible(false);
}

void MapGas::receiveGasReady(const GC_GAS_READY& zone) {
    GameManager::changeGasState();
    const Vec2 center{zone.safeCenterX, zone.safeCenterY};
    _gasData = GasCircle{.safeCenter = center, .safeRadius = static_cast<float>(zone.safeRadius)};
    EventManager::dispatchEvent(ADD_MINI_SAFE_AREA{
        .safeCenterPos = center, .safeRadius = _gasData->safeRadius, .tag = zone.index, .isAddSignal = true});
    EventManager::dispatchEvent(SHOW_GAS_CUTDOWN{.lastTime = zone.countDown});
    playEffect(localSound("effect_gasAlert"));
}

void MapGas::receiveGasMove(const GC_GAS_SPREAD& spread, int countDown) {
    GameManager::changeGasState();
    const Vec2 from{spread.lastCenterX, spread.lastCenterY}, to{spread.curCenterX, spread.curCenterY};
    const auto lastRadius = static_cast<float>(spread.lastRadius), curRadius = static_cast<float>(spread.curRadius);
    GasCircle::Reached reached{.center = from, .radius = lastRadius};
    if (spread.spreadTotalTime <= 0) { // it rests
        if (countDown > 0) EventManager::dispatchEvent(SHOW_GAS_CUTDOWN{.lastTime = countDown});
        if (spread.index > 0) {
            EventManager::dispatchEvent(
                ADD_MINI_SAFE_AREA{.safeCenterPos = from, .safeRadius = lastRadius, .tag = spread.index - 1});
        }
    } else {
        reached.centerSpeed = (to - from) / spread.spreadTotalTime;
        reached.radiusSpeed = (curRadius - lastRadius) / spread.spreadTotalTime;
        EventManager::dispatchEvent(HIDE_GAS_CUTDOWN{});
        EventManager::dispatchEvent(REMOVE_MINI_SAFE_AREA{.tag = spread.index - 1});
    }
    _gasData = GasCircle{.reached = reached, .safeCenter = to, .safeRadius = curRadius};
    EventManager::dispatchEvent(
        ADD_MINI_SAFE_AREA{.safeCenterPos = to, .safeRadius = curRadius, .tag = spread.index, .isAddSignal = true});
}

void MapGas::updateGasLayer(float dt) {
    if (!_picture || !_gasData || !_gasData->reached) return;
    GasCircle::Reached& gas = *_gasData->reached;
    if (gas.radius > _gasData->safeRadius) {
        gas.center += gas.centerSpeed * dt;
        gas.radius += gas.radiusSpeed * dt;
    } else {
        gas.center = _gasData->safeCenter;
        gas.radius = _gasData->safeRadius;
    }
    _picture->setVisible(true);
    _picture->setPosition(gas.center);
    _picture->SetRadius(std::max(gas.radius, 0.F));
}

} // namespace classic
