// Traps that players have thrown, and the flags that killers leave where somebody fell.
#pragma once

#include <map>
#include <memory>

#include "engine/Signal.h"
#include "engine/Weak.h"

class BattleTrapPrefab;
struct GC_CREATE_GRENADE_ZONE;
struct GC_KILL_PLAYER;
struct GC_REMOVE_GRENADE_ZONE;

class BattleMapPropsModule {
public:
    static std::shared_ptr<BattleMapPropsModule> Create() { return std::make_shared<BattleMapPropsModule>(); }

    void OnEnter();
    void OnExit() { _events.clear(); }

private:
    void _OnReceiveCreateZone(const GC_CREATE_GRENADE_ZONE& data);
    void _OnReceiveRemoveZone(const GC_REMOVE_GRENADE_ZONE& data);
    void _OnReceiveKill(const GC_KILL_PLAYER& data);

    std::map<int64_t, Weak<BattleTrapPrefab>> _trapMap; // by zone id
    Connections _events;
};
