// The fixture for whole roads: the real client against the local game server, over real sockets and the same every
// time. The server runs from the beginning; the client is started by the test:
//
//     switches().refuse("CG_REGISTER", GC_REGISTER_ERR{"NameTaken"});
//     start();
//     await("visitor");
//     tap("visitor");
//     await("NameTaken");
#pragma once

#include "tests/support/LocalGame.h"
#include "tests/support/StageTest.h"

class PlayedGame : public StageTest {
protected:
    // Scenes may send as they leave, so the engine closes while the server still lives.
    ~PlayedGame() override { _sandbox.reopen(); }

    void start() { _game.startClient(); }
    // As if the client's process ended and began again; the writable folder and the server go on.
    void restart() {
        _sandbox.reopen();
        start();
    }
    // After `start`: as a visitor, into the lobby.
    void logIn() {
        if (!_game.logIn(*this)) fail("the lobby did not come; the screen shows: " + screenTexts());
    }
    // Fails the test unless `what` appears in time.
    void await(std::string_view what, float seconds = 20) {
        if (!waitUntil([&] { return shown(what); }, seconds))
            fail("no \"" + std::string(what) + "\" came; the screen shows: " + screenTexts());
    }

    server::GameServer& gameServer() { return _game.server(); }
    server::World& world() { return gameServer().world(); }
    server::Switches& switches() { return world().switches; }
    server::Documents& documents() { return gameServer().documents(); }
    // The server's side of the client's session: its `account`, its `requests`, and `send`. Null before the login.
    server::Player* player() { return _game.player(); }

    void beforeFrame() override { _game.settle(); }

    LocalGame _game{_sandbox.folder()};
};
