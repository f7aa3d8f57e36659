#include "game/battle/BattleSingleM.h"

#include <algorithm>

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/battle/AirPrefab.h"
#include "game/prefab/map/battle/GasPrefab.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int AirplaneZ = 1;
// Seconds over which the gas spreads if the server names no time.
constexpr float LongestSpread = 1000;

// The announcement and the full sync have the same fields for the gas.
template <class Message>
BattleSingleM::GasStep gasStepOf(const Message& message, int state, float spreadTotalTime) {
    return {.countDown = static_cast<float>(message.countDown),
            .curState = state,
            .lastCenter = {message.gasCenterX, message.gasCenterY},
            .lastRadius = static_cast<float>(message.gasRadius),
            .curCenter = {message.safeCenterX, message.safeCenterY},
            .curRadius = static_cast<float>(message.safeRadius),
            .spreadTotalTime = spreadTotalTime};
}

} // namespace

BattleSingleM::BattleSingleM() {
    const auto gas = GasPrefab::Create();
    G_Utility::AddToRoof(gas, GasPrefab::Z);
    _gas = gas;
    const auto air = AirPrefab::Create();
    G_Utility::AddToAir(air, AirplaneZ);
    _air = air;
}

void BattleSingleM::Load(std::function<void()> loadFinish) {
    _air->Load([gas = _gas, loadFinish = std::move(loadFinish)] {
        if (gas) gas->Load(loadFinish);
    });
}

void BattleSingleM::OnEnter() {
    using EventManager::addEventListener;
    _events += addEventListener<GC_GAS_READY>(this, &BattleSingleM::_OnReceiveGasReady);
    _events += addEventListener<GC_BOMB_AREA_READY>(this, &BattleSingleM::_OnReceiveBombArea);
    _events += addEventListener<GC_GAS_SPREAD>(this, &BattleSingleM::_OnReceiveGasSpread);
    _events += addEventListener<GC_SYN_GAS>(this, &BattleSingleM::_OnReceiveSynGas);
}

void BattleSingleM::_OnReceiveGasReady(const GC_GAS_READY& message) {
    BattleGameModule::Current()->PlayAudio("music/battle/effect_gasAlert.wav");
    _Apply(gasStepOf(message, GasState() + 1, 0), false);
}

void BattleSingleM::_OnReceiveGasSpread(const GC_GAS_SPREAD& message) {
    _Apply({.curState = GasState() + 1,
            .lastCenter = {message.lastCenterX, message.lastCenterY},
            .lastRadius = static_cast<float>(message.lastRadius),
            .curCenter = {message.curCenterX, message.curCenterY},
            .curRadius = static_cast<float>(message.curRadius),
            .spreadTotalTime = message.spreadTotalTime},
           false);
}

void BattleSingleM::_OnReceiveSynGas(const GC_SYN_GAS& message) {
    _Apply(gasStepOf(message, message.curState, message.spreadTotalTime), true);
}

void BattleSingleM::_Apply(const GasStep& step, bool isSyn) {
    _step = step;
    if (!_gas) return;
    _gas->Start();
    auto* gasC = _gas->GetComponent<component::GasCircle>();
    if (!gasC) return;
    auto& pointC = *_gas->GetComponent<component::Point>();
    auto& moveC = *_gas->GetComponent<component::Move>();
    auto& lineC = *_gas->GetComponent<component::MoveToLine>();
    const float duration = step.spreadTotalTime > 0 ? step.spreadTotalTime : LongestSpread;

    gasC->toPoint = step.curCenter;
    gasC->speed = (step.curRadius - step.lastRadius) / duration;
    gasC->radius = step.lastRadius;
    gasC->toRadius = step.curRadius;
    pointC.Set(step.lastCenter);
    gasC->Enable();

    // Remaining points of the last step's path would spoil this one's.
    lineC.array.clear();
    moveC.Disable();
    if (step.countDown <= 0 && lineC.Append(step.lastCenter, step.curCenter)) {
        moveC.speed = step.lastCenter.distanceTo(step.curCenter) / duration;
        moveC.Enable();
    }
    EventManager::dispatchEvent(BattleGasUpdate{.gasC = gasC, .pointC = &pointC, .isSyn = isSyn});
}

void BattleSingleM::_OnReceiveBombArea(const GC_BOMB_AREA_READY& message) {
    BattleGameModule::Current()->PlayAudio("music/battle/effect_bombAlert.wav");
    auto* bombC = EntityManager::GetComponent<component::BombArea>();
    if (!bombC) return;
    bombC->countDown = static_cast<float>(message.countDown);
    bombC->start = false;
    bombC->x = message.x;
    bombC->y = message.y;
    bombC->radius = static_cast<float>(message.radius);
    bombC->number = message.bombNumber;
    bombC->Enable();
}

// An airplane that took off during the loading is put where it is by now, but never beyond its target.
void BattleSingleM::OnAirplaneStart(AirplaneStart data) {
    GC_START_BATTLE& route = data.route;
    if (data.time) {
        const Vec2 start{route.curPointX, route.curPointY};
        const Vec2 way = Vec2{route.targetPointX, route.targetPointY} - start;
        const auto flown = static_cast<float>(std::max(0.0, Clock::now() - *data.time)) * route.planeSpeed;
        const Vec2 now = start + way * std::min(1.f, flown / std::max(1.f, way.length()));
        route.curPointX = now.x;
        route.curPointY = now.y;
    }
    _airplane = route;
    if (_air) _air->Start(route);
}
