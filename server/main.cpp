// The local game server as a program. It keeps its accounts in FOLDER and, once it listens, writes there the file
// "client.settings" for `corvan --settings`.
#include <csignal>

#include "Settings.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "server/GameServer.h"

namespace {
volatile std::sig_atomic_t ending = 0;
}

int main(int argc, char** argv) {
    if (argc != 2) {
        logError("[main] usage: {} FOLDER", argv[0]);
        return 2;
    }
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { ending = 1; });
    const std::string folder = std::filesystem::absolute(argv[1]);
    const auto server = server::GameServer::open({.folder = folder, .rules = {.seed = uint32_t(Clock::nowMs())}});
    if (!server) return 1;

    std::string settings;
    for (const auto& [name, value] : server->clientSettings()) {
        // The bots are clients too.
        Settings::current().set(name, value);
        settings += fmt::format("{} = {}\n", name, value);
    }
    if (!Files::write(folder + "/client.settings", settings)) return 1;
    server->offerCompany();
    while (!ending) server->poll(std::chrono::milliseconds(10));
    Files::remove(folder + "/client.settings");
    return 0;
}
