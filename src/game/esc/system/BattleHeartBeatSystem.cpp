#include "game/esc/system/BattleHeartBeatSystem.h"

#include <cmath>

#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "game/scenes/MatchEntry.h"

namespace {
// After this much silence a reconnect also opens the battle link anew.
constexpr double ReopenUdpTime = 25;
constexpr double LongestShownDelay = 998;
// While the battle link stays silent, the server is asked this often whether the match still exists.
constexpr double AskInterval = 30;
} // namespace

BattleHeartBeatSystem::BattleHeartBeatSystem() : BaseSystem("BattleHeartBeatSystem") {
    using EventManager::addEventListener;
    using Self = BattleHeartBeatSystem;
    logInfo("BattleHeartBeatSystem.Create()");
    _events += addEventListener<GC_HEARTBEAT_TCP>(this, &Self::_OnReceiveTcpHeartBeat);
    _events += addEventListener<GC_HEARTBEAT>(this, &Self::_OnReceiveUdpHeartBeat);
    _events += addEventListener<GC_RECONNECT>(this, &Self::_OnReceiveTcpReConnectResult);
    _events += addEventListener<GC_TELL_ME_YOUR_KEY>(this, &Self::_SendBattleKey);
    _events += addEventListener<GC_CHECK_BATTLE_RESULT>([](const GC_CHECK_BATTLE_RESULT& reply) {
        logInfo("[BattleHeartBeatSystem]udp the key check {}: {}", reply.result ? "passed" : "failed", reply.result);
    });
    _events += addEventListener<GameUdpActive>([this](const GameUdpActive& event) {
        _isUdp = true;
        _battleKey = event.battleKey;
    });
    _events += addEventListener<GC_BATTLE_KEY>(&MatchEntry::ConnectBattleLink);
    _events += addEventListener<SOCKET_CONNECT>(this, &Self::_SendHeartBeat);
    _events += addEventListener<SOCKET_DISCONNECT>(&_tcp, &LinkWatch::HeardLoss);
    _events += addEventListener<PushTcpSafeMsg>(&_safeRequests, &SafeRequests::Push);
    if (NetworkManager::isSessionLost()) _tcp.HeardLoss();
    _SendHeartBeat();
}

void BattleHeartBeatSystem::Destroy() {
    logInfo("BattleHeartBeatSystem:Destroy()");
    _events.clear();
    _safeRequests.Clear();
}

void BattleHeartBeatSystem::CloseUdp() {
    logInfo("[BattleHeartBeatSystem]udp no longer watched");
    _isUdp = false;
    if (_isUdpOffLine) ReconnectDialog::hide();
}

void BattleHeartBeatSystem::OnUpdate(float tick, float) {
    if (_disconnect) return;
    _sendTick += tick;
    if (_sendTick > SEND_HEARTBEAT_TIME) {
        _sendTick = 0;
        _SendHeartBeat();
        // Without replies the shown delay reaches its maximum within ten seconds.
        if (_isUdp && _udpTick > 2 * SEND_HEARTBEAT_TIME) _TellDelay(_udpTick * 100);
    }
    _OnTcpUpdate(tick);
    if (_isUdp && !_disconnect) _OnUdpUpdate(tick);
}

void BattleHeartBeatSystem::_SendHeartBeat() const {
    SendCG_HEARTBEAT_TCP();
    if (_isUdp) SendCG_HEARTBEAT_UDP({.id = 1});
}

void BattleHeartBeatSystem::_SendBattleKey() const { SendCG_RECONNECT_CHECK_BATTLE_KEY({.key = _battleKey}); }

void BattleHeartBeatSystem::_OnTcpUpdate(float tick) {
    const LinkWatch::Verdict verdict = _tcp.Update(tick);
    if (verdict == LinkWatch::Verdict::GiveUp) GiveUp();
    if (verdict != LinkWatch::Verdict::Reconnect) return;
    logInfo("[BattleHeartBeatSystem]tcp the link is lost or silent; attempt {}", _tcp.Attempts());
    if (UserInfo::getUserToken().empty()) {
        NetworkManager::connectAfresh();
    } else {
        NetworkManager::reconnectInit();
    }
}

void BattleHeartBeatSystem::_OnUdpUpdate(float tick) {
    const double before = std::exchange(_udpTick, _udpTick + tick);
    if (!_isUdpOffLine && _udpTick > NORMAL_UDP_TIME) {
        logInfo("[BattleHeartBeatSystem]udp the link is silent");
        ReconnectDialog::show();
        _isUdpOffLine = true;
        EventManager::dispatchEvent(BattleUdpLineState{.isOffLine = true});
    }
    const double questions = std::floor(_udpTick / AskInterval);
    // Without the logic link the server can't answer, and the player can't return to the lobby.
    if (questions == std::floor(before / AskInterval) || _tcp.IsReconnecting()) return;
    SendCG_MATCHING_STATE();
    if (questions > 1) EventManager::dispatchEvent(BattleUnreachable{});
}

void BattleHeartBeatSystem::_TellDelay(double delay) {
    EventManager::dispatchEvent(REFRESH_DELAY_UDP{.udpDelay = static_cast<int>(std::min(delay, LongestShownDelay))});
}

void BattleHeartBeatSystem::_OnReconnected() {
    ReconnectDialog::hide();
    _tcp.Restored();
    logInfo("[BattleHeartBeatSystem]tcp reconnected");
    if (_udpTick >= ReopenUdpTime) {
        NetworkManager::reconnectBattle();
        _SendBattleKey();
    }
    _safeRequests.SendAll();
    NetworkManager::tellReconnected();
}

void BattleHeartBeatSystem::GiveUp() {
    if (std::exchange(_disconnect, true)) return;
    ReconnectDialog::hide();
    NetworkManager::closeBattleConnect();
    NetworkManager::closeSocket();
    EventManager::dispatchEvent(BattleOutLine{});
}

void BattleHeartBeatSystem::_OnReceiveTcpHeartBeat() {
    _tcp.HeardReply();
    if (!_tcp.IsReconnecting()) return;
    const std::string token = UserInfo::getUserToken();
    // Without a token there is no session to resume.
    if (token.empty()) return _OnReconnected();
    SendCG_RECONNECT({.token = token});
}

void BattleHeartBeatSystem::_OnReceiveUdpHeartBeat() {
    const double silence = std::exchange(_udpTick, 0);
    if (std::exchange(_isUdpOffLine, false)) {
        logInfo("[BattleHeartBeatSystem]udp the link is back");
        ReconnectDialog::hide();
        EventManager::dispatchEvent(BattleUdpLineState{.isOffLine = false});
        return;
    }
    // The figure on screen is tenths of a second between two replies, not a round trip.
    _TellDelay(silence * 10);
}

void BattleHeartBeatSystem::_OnReceiveTcpReConnectResult(const GC_RECONNECT& reply) {
    if (reply.success == 1) return _OnReconnected();
    logInfo("[BattleHeartBeatSystem]tcp the server refused the reconnect");
    GiveUp();
}
