#include "tests/support/LocalGame.h"

#include <thread>

#include "MyApp.h"
#include "Settings.h"
#include "app/network/MessageService.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/MatchScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "engine/Find.h"
#include "engine/Http.h"
#include "engine/Random.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/scenes/MatchScene.h"
#include "tests/support/Driver.h"

LocalGame::LocalGame(const std::string& folder)
    : _folder(folder), _server(server::GameServer::open({.folder = folder + "server"})) {
    // The reason is in the log.
    if (!_server) std::abort();
    Settings::current() = Settings::defaults();
    for (const auto& [name, value] : _server->clientSettings()) Settings::current().set(name, value);
}

LocalGame::LocalGame(std::unique_ptr<ServerProcess> process) : _process(std::move(process)) {
    Settings::current() = Settings::defaults();
    if (!Settings::current().load(_process->settingsFile())) std::abort();
}

LocalGame::~LocalGame() = default;

void LocalGame::startClient() {
    Random::seedFromClock();
    Services::install(_process ? _process->newTransport() : _seat ? _seat->newTransport() : _server->newTransport());
    MyApp::start();
    if (!_process) Director::step(0);
}

void LocalGame::settle() {
    if (_process) return;
    if (_seat) return _seat->awaitFrame();
    const auto isTransferring = [this] {
        return Http::isTransferring() || std::ranges::any_of(_guests, &Guest::isTransferring);
    };
    // A reply that is held back on purpose comes only when the clock has moved on.
    while (isTransferring() && !_server->web().isDelaying()) {
        _server->web().poll();
        if (!_guests.empty()) _server->traffic().workClients();
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    _server->settle();
    for (Guest& guest : _guests) guest.step();
}

Guest& LocalGame::guest(const std::string& name, const std::string& pictureFolder) {
    if (Guest* known = findIf(_guests, [&](const Guest& guest) { return guest.name() == name; })) return *known;
    std::string settings;
    for (const auto& [key, value] : _server->clientSettings()) settings += fmt::format("{} = {}\n", key, value);
    Files::write(_folder + "guest.settings", settings);
    _server->traffic().setOthers([this] { return workGuests(); });
    return _guests.emplace_back(name, _folder + "guest.settings", pictureFolder);
}

server::Traffic::Report LocalGame::workGuests() {
    server::Traffic::Report all;
    for (Guest& guest : _guests) {
        const server::Traffic::Report report = guest.work();
        all.sent += report.sent;
        all.opening |= report.opening;
        all.disturbed |= report.disturbed;
    }
    return all;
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
    if (!_server || !_server->isRunning()) return nullptr;
    return _server->world().player(_concerned ? _concerned->userId() : UserInfo::getUserId());
}
