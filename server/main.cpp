// The local game server as a program: game_server [FOLDER]. It keeps its accounts in FOLDER, or with the game's own
// files. Once it listens, it writes there the file "client.settings" for `corvan --settings`, prints that file's name,
// and from then on keeps its log beside it. If it crashes, it restarts on the same ports, and the game can go on.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <csignal>
#include <iostream>
#include <thread>

#include "Settings.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "server/GameServer.h"
#include "server/Loopback.h"
#include "server/Supervisor.h"

namespace {
volatile std::sig_atomic_t ending = 0;

// Two servers would overwrite each other's accounts. The lock ends with the process. Returns the reason if it fails.
std::string lockFolder(const std::string& folder) {
    Files::createFolder(folder);
    const int file = ::open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0)
        return fmt::format("The accounts can't be kept in {}: {}", folder, std::generic_category().message(errno));
    // The server of the last game may still be saving its accounts.
    for (int tries = 50; ::flock(file, LOCK_EX | LOCK_NB) != 0; --tries) {
        if (tries == 0) return "It is already running, in another window.";
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return {};
}

void keepLogIn(const std::string& path, bool isFirst) {
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | (isFirst ? O_TRUNC : O_APPEND), 0600);
    if (file < 0) return;
    ::dup2(file, STDERR_FILENO);
    ::close(file);
}

// Null if it fails, with the logged errors in `reason`.
std::unique_ptr<server::GameServer> start(const server::GameServer::Options& options, std::string& reason) {
    const Connection listening = Log::watch([&reason](Log::Level level, std::string_view line) {
        if (level == Log::Level::Error) reason += std::string(line.substr(line.find(' ') + 1)) + '\n';
    });
    auto server = server::GameServer::open(options);
    if (!server) return nullptr;
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { ending = 1; });

    std::string settings;
    for (const auto& [name, value] : server->clientSettings()) {
        // The server's bots use them too.
        Settings::current().set(name, value);
        settings += fmt::format("{} = {}\n", name, value);
    }
    return Files::write(options.folder + "/client.settings", settings) ? std::move(server) : nullptr;
}

int serve(const server::GameServer::Options& options, bool isFirst) {
    std::string reason;
    const auto server = start(options, reason);
    if (!server) {
        Platform::showFailure(reason);
        return 1;
    }
    const std::string& folder = options.folder;
    if (isFirst) std::cout << folder << "/client.settings" << std::endl;
    keepLogIn(folder + "/log", isFirst);
    server->offerCompany();
    while (!ending) server->poll(std::chrono::milliseconds(10));
    Files::remove(folder + "/client.settings");
    return 0;
}
} // namespace

int main(int argc, char** argv) {
    if (argc > 2) {
        logError("[main] usage: {} [FOLDER]", argv[0]);
        return 2;
    }
    if (argc == 2) Files::setWritableFolder(argv[1]);
    const std::string folder =
        argc == 2 ? std::filesystem::absolute(argv[1]).string() : Files::writableFolder() + "server";

    std::string reason = Files::obstacle();
    if (reason.empty()) reason = lockFolder(folder);
    if (!reason.empty()) {
        Platform::showFailure(reason);
        return 1;
    }
    const HeldPort web, logic;
    const server::GameServer::Options options{.folder = folder,
                                              .webPort = web.number(),
                                              .logicPort = logic.number(),
                                              .rules = {.seed = uint32_t(Clock::nowMs())}};
    return server::supervise(folder + "/client.settings", [&](bool isFirst) { return serve(options, isFirst); });
}
