// The client's end of the logic link and the battle link. NetworkManager is its one observer; everything it reports,
// it reports from inside `tick`.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "app/network/Transport.h"
#include "engine/Signal.h"

enum class LinkEvent {
    Disconnect = 1,
    Connect = 2,
    Nonet = 3,
    // The link is up, and nobody has logged in over it yet.
    Logout = 4,
    SendError = 5,
    // The battle link is up, also when it runs over TCP.
    ConnectUdpSuccess = 6,
    ConnectUdpFail = 7,
    ConnectTcpSuccess = 8,
    // Either link could not be opened.
    ConnectTcpFail = 9,
    // The battle link was reopened automatically, or works again after a silence. Messages may have been lost.
    BattleBack = 10,
};

class MessageService {
public:
    MessageService();

    void InitTcpIp(std::string ip, int port);
    // Opens a fresh logic link, in place of any that is there.
    void ConnectTcp();
    // Like ConnectTcp, but an address from Config_setURL takes priority over that of InitTcpIp.
    void init();
    // Opens a fresh link to the server of the last one, which knows the player's session.
    void reconnectInit();
    void closeSocket();

    void InitBattleKey(std::string key, int port, std::string ip);
    // A battle link that was up and gets lost is reopened until it is closed. Only BattleBack reports this.
    void ConnectUdpBattle();
    void ConnectTcpBattle();
    // A fresh link to the last battle server, of the same kind as the last one.
    void reconnectBattle();
    void closeBattleConnect();
    // Joins a running battle as a spectator: opens the link and sends CG_WATCH_BATTLE, without a success event.
    void connectBattleIp(std::string ip, int port, std::string key, int64_t userId, int roomId);

    // The message waits while its link is coming up. Without a link it is dropped, and SendError is raised.
    void sendMessage(const MessageType& type, const void* fields);
    void tick();
    // From now on the listener gets the messages to the battle server in its place. Only the key is still sent there.
    Connection standInForBattle(std::function<void(const MessageType& type, const void* fields)> listener);

    void registerScriptAction(std::function<void()> action, LinkEvent event);
    void unregisterScriptActionForEvent(LinkEvent event);
    void addObserver(std::function<void(const WireFrame&)> observer);
    void clearEventAndObserver();

private:
    friend void Config_setURL(std::string ip, int port);
    friend struct Services;

    void openLogic(const LinkAddress& address);
    void openBattle(bool announce);
    void onLogicReport(LinkReport::Kind kind);
    void onBattleReport(LinkReport::Kind kind);
    void hearBattle();
    void raise(LinkEvent event);
    void forgetReports(MessageChannel channel);

    std::unique_ptr<Transport> _transport;
    std::deque<LinkReport> _reports;
    std::map<LinkEvent, std::function<void()>> _actions;
    std::vector<std::function<void(const WireFrame&)>> _observers;
    Signal<const MessageType&, const void*> _battleStandIn;
    bool _tickEnabled = true;

    LinkAddress _tcpAddress;
    std::optional<LinkAddress> _configuredAddress;
    std::optional<LinkAddress> _lastLogicAddress;

    LinkAddress _battleAddress;
    bool _announceBattle = false;
    // True from the first time the link is up until it is closed.
    bool _keepBattleUp = false;
    std::optional<double> _reopenBattleAt;
    // Empty while the link is closed.
    std::optional<double> _battleHeardAt;
};

// The address for `MessageService::init`.
void Config_setURL(std::string ip, int port);

struct Services {
    // Works over sockets with a thread of their own, and outlives the return to the loading scene.
    static MessageService& getHttpService();
    // While off, what arrives is kept for later.
    static void setEnableTick(bool enabled);
    // Puts the service on another transport; for tests.
    static void install(std::unique_ptr<Transport> transport);
};
