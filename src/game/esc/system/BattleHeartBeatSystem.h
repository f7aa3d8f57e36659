// Keeps both links alive in the battle mode. It sends heartbeats every second, dispatches BattleUdpLineState when the
// battle link falls silent or comes back, reconnects the logic link, and dispatches BattleOutLine when that fails. Safe
// requests are sent only after a reconnect. When only the battle link stays silent, the server is asked over the logic
// link whether the match still exists: the answer is a new key or GC_HAS_NO_MATCHING. BattleUnreachable means that this
// hasn't helped.
#pragma once

#include <memory>
#include <string>

#include "game/esc/system/BaseSystem.h"
#include "game/esc/system/LinkWatch.h"
#include "game/esc/system/SafeRequests.h"

struct GC_RECONNECT;

class BattleHeartBeatSystem : public BaseSystem {
public:
    static constexpr double SEND_HEARTBEAT_TIME = 1;
    static constexpr double NORMAL_UDP_TIME = 5 * SEND_HEARTBEAT_TIME;

    // Sends the first heartbeat at once. It needs no Start.
    static std::unique_ptr<BattleHeartBeatSystem> Create() { return std::make_unique<BattleHeartBeatSystem>(); }
    BattleHeartBeatSystem();

    // May dispatch BattleOutLine: its listener mustn't free the list in that call.
    void OnUpdate(float tick, float dt) override;
    void Destroy() override;
    // Stops watching the battle link, which the game object has closed.
    void CloseUdp();
    // Closes both links and dispatches BattleOutLine. Only the first call has an effect.
    void GiveUp();

private:
    void _SendHeartBeat() const;
    void _SendBattleKey() const;
    void _OnTcpUpdate(float tick);
    void _OnUdpUpdate(float tick);
    static void _TellDelay(double delay);
    void _OnReconnected();

    void _OnReceiveTcpHeartBeat();
    void _OnReceiveUdpHeartBeat();
    void _OnReceiveTcpReConnectResult(const GC_RECONNECT& reply);

    LinkWatch _tcp;
    bool _disconnect = false; // has given up
    double _sendTick = 0;
    bool _isUdp = false;
    bool _isUdpOffLine = false;
    double _udpTick = 0; // since the battle link's last reply
    std::string _battleKey;
    SafeRequests _safeRequests;
    Connections _events;
};
