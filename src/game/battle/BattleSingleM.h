// The gas that closes in, the airplane over the battlefield, and the areas that are bombed, as the server announces
// them.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Geometry.h"
#include "engine/Signal.h"
#include "engine/Weak.h"

class AirPrefab;
class GasPrefab;
struct GC_SYN_GAS;

// The start of the battle.
struct AirplaneStart {
    GC_START_BATTLE route;
    // The `Clock::now()` at which it began, when the client was still loading then.
    std::optional<double> time;
};

class BattleSingleM {
public:
    // One step of the gas, from the last circle to the safe one.
    struct GasStep {
        float countDown = 0; // seconds until it spreads
        int curState = -1;
        Vec2 lastCenter;
        float lastRadius = 0;
        Vec2 curCenter;
        float curRadius = 0;
        float spreadTotalTime = 0; // seconds
    };

    // Puts both displays into the scene.
    BattleSingleM();

    void Load(std::function<void()> loadFinish);
    void OnEnter();
    void OnExit() { _events.clear(); }

    // Counts the steps, for the state digest.
    int GasState() const { return _step.curState; }
    const GasStep& Step() const { return _step; }

    void OnAirplaneStart(AirplaneStart data);
    // Null before the battle.
    const GC_START_BATTLE* AirplaneData() const { return _airplane ? &*_airplane : nullptr; }

private:
    void _Apply(const GasStep& step, bool isSyn);
    void _OnReceiveGasReady(const GC_GAS_READY& message);
    void _OnReceiveGasSpread(const GC_GAS_SPREAD& message);
    void _OnReceiveSynGas(const GC_SYN_GAS& message);
    void _OnReceiveBombArea(const GC_BOMB_AREA_READY& message);

    GasStep _step;
    std::optional<GC_START_BATTLE> _airplane;
    Weak<GasPrefab> _gas;
    Weak<AirPrefab> _air;
    Connections _events;
};
