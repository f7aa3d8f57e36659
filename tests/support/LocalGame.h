// The local server and the real client in one process, joined by real sockets. PlayedGame and the pilot are built on
// it; it needs a Sandbox, whose folder also takes the server's files.
#pragma once

#include "server/GameServer.h"
#include "tests/support/Guests.h"
#include "tests/support/ServerProcess.h"

class Driver;

class LocalGame {
public:
    // Starts the server and points the client's settings at it.
    explicit LocalGame(const std::string& folder);
    // A guest's part in another process's game, without a server. The settings must lead to that game's server.
    explicit LocalGame(GuestSeat& seat) : _seat(&seat) {}
    // A game with the server's own program, on the real clock.
    explicit LocalGame(std::unique_ptr<ServerProcess> process);
    ~LocalGame();

    // The loading scene is then running. After `Sandbox::reopen`, it starts the client again.
    void startClient();
    // Call this before every frame: it returns when all that either end has sent, also over HTTP, has arrived.
    void settle();
    // Logs in as a visitor, from any point of the start-up, into the lobby or back into a run; false if that fails.
    bool logIn(Driver& driver);

    server::GameServer& server() { return *_server; }
    // Null unless the server is a program of its own.
    ServerProcess* process() { return _process.get(); }
    // The client's session; null unless it is logged in, and where the server is another process.
    server::Player* player();

    // Another real client, which plays frame by frame with this one; it is started when its name is new.
    Guest& guest(const std::string& name, const std::string& pictureFolder);
    std::list<Guest>& guests() { return _guests; }
    bool isAlone() const { return _guests.empty() && !_seat; }
    // From now on `player` is that guest's session; null: this client's again.
    void concern(const Guest* guest) { _concerned = guest; }

private:
    server::Traffic::Report workGuests();

    std::string _folder;
    std::unique_ptr<server::GameServer> _server;
    std::unique_ptr<ServerProcess> _process;
    std::list<Guest> _guests;
    const Guest* _concerned = nullptr;
    GuestSeat* _seat = nullptr;
};
