#include "tests/support/LocalGame.h"

#include <thread>

#include "MyApp.h"
#include "Settings.h"
#include "app/network/MessageService.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/MatchScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Http.h"
#include "engine/Random.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/scenes/MatchScene.h"
#include "tests/support/Driver.h"

LocalGame::LocalGame(const std::string& folder) : _server(server::GameServer::open({.folder = folder + "server"})) {
    // The reason is in the log.
    if (!_server) std::abort();
    Settings::current() = Settings::defaults();
    for (const auto& [name, value] : _server->clientSettings()) Settings::current().set(name, value);
}

void LocalGame::startClient() {
    Random::seedFromClock();
    Services::install(_server->newTransport());
    MyApp::start();
    Director::step(0);
}

void LocalGame::settle() {
    // A reply that is held back on purpose comes only when the clock has moved on.
    while (Http::isTransferring() && !_server->web().isDelaying()) {
        _server->web().poll();
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    _server->settle();
}

bool LocalGame::logIn(Driver& driver) {
    constexpr int Tries = 60;
    const auto arrived = [&] {
        return driver.findOfType<GameSceneDeprecated>() || driver.findOfType<MatchScene>() ||
               driver.findOfType<classic::MainScene>() || driver.findOfType<classic::MatchScene>();
    };
    for (int i = 0; i < Tries && !arrived(); ++i) {
        for (const char* button : {"agree", "visitor"}) {
            const Node* node = driver.find(button);
            if (!node) continue;
            driver.tap(*node);
            break;
        }
        driver.wait(0.5);
    }
    return arrived();
}

server::Player* LocalGame::player() {
    return _server->isRunning() ? _server->world().player(UserInfo::getUserId()) : nullptr;
}
