// The pump, the logic link and the sends that wait for it.
#include "app/manager/NetworkManager.h"

#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkState.h"
#include "app/messages_cn/Plausible.h"
#include "app/network/MessageService.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Reach.h"

namespace {

struct NamedSend {
    std::string name;
    std::function<void()> run;
};

struct State {
    std::deque<AnyMessage> messages;
    bool isConnecting = false;
    bool isReopened = false;
    std::vector<NamedSend> sendQueue;
    // Sent since the last message from the server. If the link has fallen silent, these are lost.
    std::vector<NamedSend> unheardSends;
    std::optional<std::string> serverIP;
    int serverPort = 0;
    std::string checkURL;
    std::optional<std::string> balancingUrl;
    std::optional<NetworkManager::ServerCloseData> serverCloseData;

    ~State() { NetworkManager::unregisterMessage(); }
};

State& state() { return Modules::get<State>(); }

void onMessage(const WireFrame& frame) {
    const MessageType* type = MessageType::find(frame.id);
    if (!type || type->fromClient()) return;
    // The first messages on a new link don't prove that the server got what was sent on the old one.
    if (type->channel == MessageChannel::Logic && !state().isReopened) state().unheardSends.clear();
    auto message = Codec::decode(frame);
    if (!message) return;
    keepPlausible(*message);
    state().messages.push_back(std::move(*message));
}

void onSocketConnect() {
    NetworkState::markLinkUp();
    EventManager::dispatchEvent(SOCKET_CONNECT{});
}

void onSocketDisconnect() {
    logInfo("[NetworkManager] the logic link was lost");
    NetworkState::markLinkDown();
    state().isReopened = true;
    EventManager::dispatchEvent(SOCKET_DISCONNECT{});
}

void onBattleConnectSuccess() { EventManager::dispatchEvent(BATTLE_CONNECT_SUCCESS{}); }

void onBattleConnectFail() { EventManager::dispatchEvent(BATTLE_CONNECT_FAIL{}); }

void onBattleBack() {
    logInfo("[NetworkManager] the battle link is back");
    EventManager::dispatchEvent(BattleLinkBack{});
}

void registerSocket() {
    MessageService& socket = NetworkManager::socket();
    socket.registerScriptAction(onSocketConnect, LinkEvent::ConnectTcpSuccess);
    socket.registerScriptAction(onSocketDisconnect, LinkEvent::Disconnect);
    socket.registerScriptAction(onBattleConnectSuccess, LinkEvent::ConnectUdpSuccess);
    socket.registerScriptAction(onBattleConnectFail, LinkEvent::ConnectTcpFail);
    socket.registerScriptAction(onBattleBack, LinkEvent::BattleBack);
}

void addSend(std::vector<NamedSend>& sends, NamedSend send) {
    if (!send.name.empty()) std::erase_if(sends, [&](const NamedSend& other) { return other.name == send.name; });
    sends.push_back(std::move(send));
}

void runSend(const NamedSend& send) {
    addSend(state().unheardSends, send);
    send.run();
}

void runWaitingSends() {
    std::vector<NamedSend> sends = std::exchange(state().unheardSends, {});
    for (NamedSend& send : std::exchange(state().sendQueue, {})) addSend(sends, std::move(send));
    for (const NamedSend& send : sends) runSend(send);
}

} // namespace

void NetworkState::markLinkUp() {
    state().isConnecting = true;
    if (!NetworkManager::isSessionLost()) runWaitingSends();
}

void NetworkState::markLinkDown() { state().isConnecting = false; }

MessageService& NetworkManager::socket() { return Services::getHttpService(); }

void NetworkManager::InitMsg() {
    NetworkState::markLinkDown();
    state().isReopened = false;
    socket().clearEventAndObserver();
    registerSocket();
    socket().addObserver(onMessage);
}

void NetworkManager::updateMessage() {
    socket().tick();
    // A listener may reset the modules, and the queue with them.
    while (!state().messages.empty()) {
        const AnyMessage message = std::move(state().messages.front());
        state().messages.pop_front();
        EventManager::dispatch(message.name(), message.fields());
    }
}

void NetworkManager::update(float) {
    updateMessage();
    sendHit();
}

void NetworkManager::unregisterMessage() {
    socket().clearEventAndObserver();
    // Otherwise the service would keep the links up for a player who has left.
    socket().closeSocket();
    socket().closeBattleConnect();
}

void NetworkManager::leave() {
    unregisterMessage();
    NetworkState::markLinkDown();
    state().messages.clear();
    state().sendQueue.clear();
    state().unheardSends.clear();
}

void NetworkManager::InitTcpIp(const std::string& ip, int port) { socket().InitTcpIp(ip, port); }

void NetworkManager::ConnectTcp() { socket().ConnectTcp(); }

void NetworkManager::setServerIP(const std::string& ip) { state().serverIP = ip; }

void NetworkManager::setServerPort(int port) { state().serverPort = port; }

void NetworkManager::connectToTcpServer() {
    if (isConnecting()) return;
    if (state().serverIP) Config_setURL(*state().serverIP, state().serverPort);
    socket().init();
}

void NetworkManager::closeSocket() {
    NetworkState::markLinkDown();
    socket().closeSocket();
}

void NetworkManager::reconnectInit() {
    state().isReopened = true;
    socket().reconnectInit();
}

void NetworkManager::connectAfresh() {
    state().isReopened = true;
    socket().init();
}

bool NetworkManager::isConnecting() { return state().isConnecting; }

bool NetworkManager::isSessionLost() { return state().isReopened && !UserInfo::getUserToken().empty(); }

void NetworkManager::tellReconnected() {
    if (!std::exchange(state().isReopened, false)) return;
    // Waiting messages go last: one may start a search, and the hub would take the answer about it for a second one.
    EventManager::dispatchEvent(GameReConnect{});
    runWaitingSends();
}

void NetworkManager::setCheckURL(std::string url) { state().checkURL = std::move(url); }

const std::string& NetworkManager::getCheckURL() { return state().checkURL; }

void NetworkManager::SetBalancingUrl(std::optional<std::string> url) { state().balancingUrl = std::move(url); }

const std::optional<std::string>& NetworkManager::BalancingUrl() { return state().balancingUrl; }

void NetworkManager::setServerCloseData(std::optional<ServerCloseData> data) {
    state().serverCloseData = std::move(data);
}

const std::optional<NetworkManager::ServerCloseData>& NetworkManager::getServerCloseData() {
    return state().serverCloseData;
}

void NetworkManager::sendAsyncMessage(std::string_view name, std::function<void()> send, bool isLoadSign) {
    Input::noteAsked();
    NamedSend wish{std::string(name), [send = std::move(send), isLoadSign] {
                       send();
                       if (isLoadSign) LoadingSign::show();
                   }};
    if (isConnecting() && !isSessionLost()) return runSend(wish);
    addSend(state().sendQueue, std::move(wish));
}
