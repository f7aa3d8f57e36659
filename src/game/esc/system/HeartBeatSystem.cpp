#include "game/esc/system/HeartBeatSystem.h"

#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/ui/Announcements.h"

namespace {
constexpr double LongestDelay = 998;
constexpr double SlowReply = 2; // seconds
} // namespace

HeartBeatSystem::HeartBeatSystem() : BaseSystem("HeartBeatSystem") {
    using EventManager::addEventListener;
    logInfo("HeartBeatSystem.Create()");
    _events += addEventListener<GC_HEARTBEAT_TCP>(this, &HeartBeatSystem::_OnReceiveTcpHeartBeat);
    _events += addEventListener<GC_RECONNECT>(this, &HeartBeatSystem::_OnReceiveTcpReConnectResult);
    _events += addEventListener<GC_TELL_ME_YOUR_KEY>(this, &HeartBeatSystem::_OnReceiveCheckUdp);
    _events += addEventListener<GC_CHECK_BATTLE_RESULT>(this, &HeartBeatSystem::_OnReceiveCheckUdpResult);
    _events += addEventListener<GameUdpActive>(this, &HeartBeatSystem::_OnUdpActive);
    _events += addEventListener<SOCKET_CONNECT>(this, &HeartBeatSystem::_SendHeartBeat);
    _events += addEventListener<SOCKET_DISCONNECT>(&_tcp, &LinkWatch::HeardLoss);
    _events += addEventListener<PushTcpSafeMsg>(this, &HeartBeatSystem::_OnPushTCPSafeMsg);
    // The previous scene may have ended while it was restoring the link.
    if (NetworkManager::isSessionLost()) _tcp.HeardLoss();
    _SendHeartBeat();
}

void HeartBeatSystem::Destroy() {
    ReconnectDialog::hide();
    _events.clear();
    _safeRequests.Clear();
}

void HeartBeatSystem::OnUpdate(float tick, float) {
    if (_disconnect) return;
    switch (_tcp.Update(tick)) {
        case LinkWatch::Verdict::Waiting:
            return;
        case LinkWatch::Verdict::Reconnect:
            return _OnStartReconnectTcp();
        case LinkWatch::Verdict::GiveUp:
            return _PopupOffLine();
        case LinkWatch::Verdict::Alive:
            break;
    }
    _sendTcpTick += tick;
    if (_sendTcpTick > SEND_HEARTBEAT_TIME) _SendHeartBeat();
    if (_tcp.Silence() > SEND_HEARTBEAT_TIME + SlowReply) ReconnectDialog::showSign();
}

void HeartBeatSystem::_SendHeartBeat() {
    _sendTcpTick = 0;
    _sendHeartTime = Clock::now();
    SendCG_HEARTBEAT_TCP();
    if (_isUdp) SendCG_HEARTBEAT_UDP({.id = 1});
}

// Once the new connection is open, a heartbeat is sent. The reply to it triggers the request to resume the session.
void HeartBeatSystem::_OnStartReconnectTcp() {
    ReconnectDialog::show();
    logInfo("[HeartBeatSystem]tcp the link is lost or silent; attempt {}", _tcp.Attempts());
    NetworkManager::reconnectInit();
}

void HeartBeatSystem::_OnReconnected() {
    ReconnectDialog::hide();
    _tcp.Restored();
    _sendTcpTick = 0;
    logInfo("[HeartBeatSystem]tcp reconnected");
    NetworkManager::tellReconnected();
}

void HeartBeatSystem::_PopupOffLine() {
    if (std::exchange(_disconnect, true)) return;
    ReconnectDialog::hide();
    NetworkManager::closeSocket();
    Announcements::showSessionLost();
}

void HeartBeatSystem::_OnReceiveTcpHeartBeat() {
    _tcp.HeardReply();
    if (!_tcp.IsReconnecting()) ReconnectDialog::hideSign();
    const double delay = std::clamp((Clock::now() - _sendHeartTime) * 1000, 0.0, LongestDelay);
    if (!_tcp.IsReconnecting()) {
        _safeRequests.SendUnsent();
    } else if (const std::string token = UserInfo::getUserToken(); !token.empty()) {
        SendCG_RECONNECT({.token = token});
    } else {
        // Nobody is logged in, so there is no session to resume.
        _OnReconnected();
    }
    EventManager::dispatchEvent(REFRESH_DELAY_UDP{.udpDelay = static_cast<int>(delay)});
}

void HeartBeatSystem::_OnReceiveTcpReConnectResult(const GC_RECONNECT& reply) {
    if (reply.success == 1) return _OnReconnected();
    // This happens after a long sleep, after a restart of the server, or when the player has gone on to play on another
    // device. In the last case, logging in again here would end the session there.
    logInfo("[HeartBeatSystem]tcp the server no longer knows the session");
    _PopupOffLine();
}

void HeartBeatSystem::_OnReceiveCheckUdp() {
    if (_isUdp) SendCG_RECONNECT_CHECK_BATTLE_KEY({.key = _battleKey});
}

void HeartBeatSystem::_OnReceiveCheckUdpResult(const GC_CHECK_BATTLE_RESULT& reply) {
    logInfo("[HeartBeatSystem]udp the battle key was {}", reply.result == 0 ? "refused" : "accepted");
    // The result may concern a match that the player has just left.
    if (reply.result == 0 && _isUdp) _PopupOffLine();
}

void HeartBeatSystem::_OnUdpActive(const GameUdpActive& event) {
    _isUdp = true;
    _battleKey = event.battleKey;
}

void HeartBeatSystem::_OnPushTCPSafeMsg(const PushTcpSafeMsg& request) {
    _safeRequests.Push(request);
    _SendHeartBeat();
}
