// Keeps the client's picture of a battle in step with the server's. In a running battle a full sync of players or
// equipment is applied as it comes. In the waiting area, and while the battle link is being mended, it waits here until
// both sides agree on what it builds on. After an outage the local player's position is reported again only once they
// agree. It also hears that the battle begins.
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
        int count = 0; // the server's, when it sent this
        std::function<void()> apply;
    };

    void _Take(Kind kind, int count, std::function<void()> apply);
    // How many changes of this kind the client has applied.
    int _Count(Kind kind) const;
    void _SetCount(Kind kind, int count);

    void _OnLineState(const BattleUdpLineState& event);
    void _AskForAll();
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
