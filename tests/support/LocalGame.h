// The local server and the real client in one process, joined by real sockets. PlayedGame and the pilot are built on
// it; it needs a Sandbox, whose folder also takes the server's files.
#pragma once

#include "server/GameServer.h"

class Driver;

class LocalGame {
public:
    // Starts the server and points the client's settings at it.
    explicit LocalGame(const std::string& folder);

    // The loading scene is then running. After `Sandbox::reopen`, it starts the client again.
    void startClient();
    // To be called before every frame: all that either end has sent, over HTTP too, has then arrived.
    void settle();
    // Goes from wherever the start has got to into the lobby, or back into a run, as a visitor; false if it doesn't.
    bool logIn(Driver& driver);

    server::GameServer& server() { return *_server; }
    // The client's session; null unless it is logged in.
    server::Player* player();

private:
    std::unique_ptr<server::GameServer> _server;
};
