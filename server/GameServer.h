// The local game server: the rules of World on real sockets, with the documents over HTTP. It has no thread and keeps
// nothing in the client's modules, so it runs as a program of its own or inside a test, with a manual clock.
#pragma once

#include <list>

#include "server/Company.h"
#include "server/Documents.h"
#include "server/LinkServer.h"
#include "server/Traffic.h"
#include "server/rules/World.h"

namespace server {

class GameServer : private Wire {
public:
    struct Options {
        // For the certificate and the accounts.
        std::string folder;
        // 0: any free one, as the battle link's always is.
        int webPort = 0;
        int logicPort = 0;
        Rules rules;
    };

    // Null, with a line in the log, when it can't listen, or there are accounts that can't be read.
    static std::unique_ptr<GameServer> open(Options options);
    ~GameServer() override;

    // Works the sockets and the rules once; waits up to `patience` when nothing has come.
    void poll(std::chrono::milliseconds patience = {});
    // Does the same, together with the clients of `newTransport`, until no message is on its way.
    void settle();
    std::unique_ptr<Transport> newTransport() { return _traffic->newTransport(); }
    Traffic& traffic() { return *_traffic; }

    // The names and values of the settings that make a client connect to this server.
    std::vector<std::pair<std::string, std::string>> clientSettings() const;
    LinkAddress logicAddress() const;

    // Must not be called while the server is stopped.
    World& world() { return *_world; }
    Documents& documents() { return _documents; }
    WebServer& web() { return *_web; }

    // Bots are worked with the server, and end when it stops. They trust its certificate through the settings.
    Bot& addBot(Bot::Character character);
    // Null when there is none.
    Bot* botNamed(std::string_view name);
    // From now on a bot joins any player who waits for a partner.
    void offerCompany();

    // Like a crash: links, sessions and matches are gone. The accounts stay, and the documents are still served.
    void stop();
    // On the ports that it had.
    bool start();
    bool isRunning() const { return _world != nullptr; }

private:
    explicit GameServer(Options options);

    std::string webAddress() const;
    void tick();
    void hear(std::chrono::milliseconds patience);

    void send(Peer peer, const AnyMessage& message) override;
    void close(Peer peer) override;
    void allowBattleKey(const std::string& key, bool allowed) override;
    int battlePort() const override { return _ports.battlePort; }

    Options _options;
    LinkServer::Options _ports;
    std::shared_ptr<Traffic> _traffic = std::make_shared<Traffic>();
    Documents _documents;
    std::unique_ptr<WebServer> _web;
    std::unique_ptr<LinkServer> _links;
    std::unique_ptr<World> _world;
    std::list<Bot> _bots;
    std::optional<Company> _company;
};

} // namespace server
