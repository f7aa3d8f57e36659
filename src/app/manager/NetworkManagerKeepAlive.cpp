// The keep-alive and reconnection of the classic matches; elsewhere the heartbeat systems do this work. This code
// listens for the server's replies only while it waits for one, so that the two never react to the same outage.
#include <algorithm>

#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/NetworkState.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "engine/Random.h"
#include "engine/Scheduler.h"

namespace {

constexpr int HeartBeatInterval = 30;
// Short enough to notice that the battle link has fallen silent.
constexpr int UdpHeartBeatInterval = 3;
constexpr float ReconnectDelay = 100;
constexpr float RetryInterval = 3;
constexpr int GiveUpAtRetry = 5;
constexpr double MaxShownDelayMs = 998;

struct State {
    double sendHeartTime = 0;
    double sendUdpHeartTime = 0;
    int64_t heartBeatIndex = -1;
    int64_t udpHeartBeatIndex = -1;
    int reconnectTcpTimes = 0;
    bool isRefused = false; // only a new login helps
    bool sendUdpHeartBeat = true;

    Connection tcpSilenceTimer;
    Connection tcpRetryTimer;
    Connection tcpReply;
    Connection reconnectReply;
    Connection udpSilenceTimer;
    Connection udpReply;
};

State& state() { return Modules::get<State>(); }

int measuredDelay(double sentAt) {
    return static_cast<int>(std::clamp((Clock::now() - sentAt) * 1000, 0.0, MaxShownDelayMs));
}

int delayOfSilence() { return Random::between(500, 800); }

// Once in each interval.
bool isDue(int64_t& index, int interval) {
    const auto slot = static_cast<int64_t>(Clock::now()) / interval;
    return std::exchange(index, slot) != slot;
}

void receiveTcpHeartBeat() {
    NetworkManager::closeTcpHandler();
    NetworkState::markLinkUp();
    EventManager::dispatchEvent(REFRESH_DELAY_TCP{.tcpDelay = measuredDelay(state().sendHeartTime)});
}

void receiveUdpHeartBeat() {
    NetworkManager::closeUdpHandler();
    EventManager::dispatchEvent(REFRESH_DELAY_UDP{.udpDelay = measuredDelay(state().sendUdpHeartTime)});
}

void endReconnecting() {
    NetworkManager::closeTcpHandler();
    ReconnectDialog::hide();
}

void endWithoutSession() {
    endReconnecting();
    NetworkManager::tellReconnected();
}

void receiveReLogin(const GC_RECONNECT& reply) {
    endReconnecting();
    LoadingSign::hide();
    if (reply.success == 0) {
        state().isRefused = true;
        DialogManager::closeDialogByName(className(typeid(DisconnectDialog))); // another try is no use any more
        DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::reLoginFailed});
        return;
    }
    SendCG_ASK_BATTLE_KEY();
    NetworkManager::tellReconnected();
}

void retryTcp() {
    if (++state().reconnectTcpTimes < GiveUpAtRetry) return NetworkManager::reconnectToTcp();
    endReconnecting();
    DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::connectTcpTimeout});
}

} // namespace

void NetworkManager::sendHeartBeat() {
    State& keepAlive = state();
    if (isSessionLost() && !keepAlive.isRefused && !keepAlive.tcpRetryTimer.connected()) reconnectToTcpSchedule();
    const bool sendsUdp = GameManager::getHeartMode() == HeartMode::udp && keepAlive.sendUdpHeartBeat;
    if (isDue(keepAlive.heartBeatIndex, HeartBeatInterval) && isConnecting()) {
        keepAlive.sendHeartTime = Clock::now();
        SendCG_HEARTBEAT_TCP();
        // A link that is up but not logged in answers too, and must not end the retries.
        if (!keepAlive.tcpRetryTimer.connected()) {
            keepAlive.tcpReply = EventManager::addEventListener<GC_HEARTBEAT_TCP>(receiveTcpHeartBeat);
            if (!keepAlive.tcpSilenceTimer.connected())
                keepAlive.tcpSilenceTimer = Scheduler::once(ReconnectDelay, reconnectToTcpSchedule);
        }
    }
    if (sendsUdp && isDue(keepAlive.udpHeartBeatIndex, UdpHeartBeatInterval)) {
        keepAlive.sendUdpHeartTime = Clock::now();
        SendCG_HEARTBEAT_UDP({.id = 1});
        keepAlive.udpReply = EventManager::addEventListener<GC_HEARTBEAT>(receiveUdpHeartBeat);
        if (!keepAlive.udpSilenceTimer.connected())
            keepAlive.udpSilenceTimer = Scheduler::once(ReconnectDelay, reconnectToUdpSchedule);
    }
}

void NetworkManager::setSendUdpHeartBeat(bool enabled) { state().sendUdpHeartBeat = enabled; }

void NetworkManager::reconnectToTcpSchedule() {
    if (GameManager::getHeartMode() == HeartMode::tcp)
        EventManager::dispatchEvent(REFRESH_DELAY_TCP{.tcpDelay = delayOfSilence()});
    reconnectToTcp();
    state().reconnectTcpTimes = 0;
    if (!state().tcpRetryTimer.connected()) state().tcpRetryTimer = Scheduler::every(RetryInterval, retryTcp);
}

void NetworkManager::reconnectToTcp() {
    ReconnectDialog::show();
    NetworkState::markLinkDown();
    // A reply to the last heartbeat may still come.
    state().tcpReply.disconnect();
    if (UserInfo::getUserToken().empty()) {
        state().reconnectReply = EventManager::addEventListener<SOCKET_CONNECT>(endWithoutSession);
        connectAfresh();
        return;
    }
    state().reconnectReply = EventManager::addEventListener<GC_RECONNECT>(receiveReLogin);
    reconnectInit();
    SendCG_RECONNECT({.token = UserInfo::getUserToken()}); // it waits for the link
}

void NetworkManager::reconnectToUdpSchedule() {
    EventManager::dispatchEvent(REFRESH_DELAY_UDP{.udpDelay = delayOfSilence()});
    GameManager::changeGasState(0);
    setSendUdpHeartBeat(true);
}

void NetworkManager::closeTcpHandler() {
    state().reconnectTcpTimes = 0;
    state().tcpSilenceTimer.disconnect();
    state().tcpRetryTimer.disconnect();
    state().tcpReply.disconnect();
    state().reconnectReply.disconnect();
}

void NetworkManager::closeUdpHandler() {
    state().udpSilenceTimer.disconnect();
    state().udpReply.disconnect();
}

void NetworkManager::receiveNeedReconnectToUdp() {
    closeUdpHandler();
    SendCG_RECONNECT_CHECK_BATTLE_KEY({.key = UdpKey()});
}

void NetworkManager::receiveResultReconnectToUdp(int result) {
    if (result != 0) return;
    setSendUdpHeartBeat(false);
    closeUdpHandler();
    closeBattleConnect();
    GameManager::setHeartMode(HeartMode::tcp);
    EventManager::dispatchEvent(GAME_DISCONNECT{});
}
