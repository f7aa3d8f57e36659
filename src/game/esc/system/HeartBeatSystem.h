// Keeps the logic link alive in the login scene, both lobbies and the dungeon: a heartbeat every 3 seconds, a reconnect
// at once when the link is lost or after 10 seconds of silence, and the offline dialog when that fails. It holds safe
// requests back until a reply proves the link alive.
#pragma once

#include <memory>
#include <string>

#include "game/esc/system/BaseSystem.h"
#include "game/esc/system/LinkWatch.h"
#include "game/esc/system/SafeRequests.h"

struct GC_CHECK_BATTLE_RESULT;
struct GC_RECONNECT;
struct GameUdpActive;

class HeartBeatSystem : public BaseSystem {
public:
    static constexpr double SEND_HEARTBEAT_TIME = 3;

    // Sends the first heartbeat at once. It needs no Start.
    static std::unique_ptr<HeartBeatSystem> Create() { return std::make_unique<HeartBeatSystem>(); }
    HeartBeatSystem();

    void OnUpdate(float tick, float dt) override;
    void Destroy() override;

private:
    void _SendHeartBeat();
    void _OnStartReconnectTcp();
    void _OnReconnected();
    void _PopupOffLine();

    void _OnReceiveTcpHeartBeat();
    void _OnReceiveTcpReConnectResult(const GC_RECONNECT& reply);
    void _OnReceiveCheckUdp();
    void _OnReceiveCheckUdpResult(const GC_CHECK_BATTLE_RESULT& reply);
    void _OnUdpActive(const GameUdpActive& event);
    void _OnPushTCPSafeMsg(const PushTcpSafeMsg& request);

    LinkWatch _tcp;
    bool _disconnect = false; // has given up
    double _sendTcpTick = 0;
    double _sendHeartTime = 0;
    bool _isUdp = false; // a dungeon run uses the battle link
    std::string _battleKey;
    SafeRequests _safeRequests;
    Connections _events;
};
