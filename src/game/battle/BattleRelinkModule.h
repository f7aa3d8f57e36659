// Keeps the client's picture of a battle in step with the server's. A full sync of players or equipment waits here
// until both sides agree on what it builds on; after an outage of the battle link the own position is reported again
// only once they agree. It also hears that the battle begins.
#pragma once

#include <functional>
#include <map>

#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Signal.h"

class BattleGameModule;
struct BattleUdpLineState;

class BattleRelinkModule {
public:
    // Updates between two questions to the server.
    static constexpr int AskFrames = 10;

    // `game` outlives it.
    explicit BattleRelinkModule(BattleGameModule& game) : _game(game) {}

    void OnEnter();
    void OnUpdate();
    // A second call does nothing.
    void OnExit();

private:
    // In the order in which they are applied: equipment is put on the figures that the list of players makes.
    enum class Kind { Players, Equip, EquipLv };

    struct Task {
        bool sceneAgreed = false;
        bool playersAgreed = false;
        std::function<void()> apply;
    };

    void _Queue(Kind kind, std::function<void()> apply);

    void _OnLineState(const BattleUdpLineState& event);
    void _OnReceiveState(const GC_ASK_BATTLE_STATE& server);
    void _OnReceiveStart(const GC_START_BATTLE& message);
    void _OnReceivePlayers(const GC_SYN_PVP_PLAYER& message);
    void _OnReceiveEquip(const GC_SYN_EQUIP& message);
    void _OnReceiveEquipLv(const GC_SYN_PLAYER_EQUIP_LV& message);

    BattleGameModule& _game;
    std::map<Kind, Task> _tasks;
    int _askFrames = 0;
    bool _isRelinking = false; // since the link was lost
    Connections _events;
};
