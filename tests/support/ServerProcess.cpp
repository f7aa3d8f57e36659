#include "tests/support/ServerProcess.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>
#include <thread>

#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/network/SocketTransport.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "game/GameObject.h"

struct ServerProcess::Question {
    // 0 if no question is open. Datagrams may get lost, so the question is repeated.
    double askedAt = 0;
    std::optional<AnyMessage> answer;
};

// Tells the server that the client has missed something, so that it sends the match. The client doesn't get the answer,
// as it would correct the client's match.
class ServerProcess::Links final : public Transport {
public:
    explicit Links(std::shared_ptr<Question> question) : _question(std::move(question)) {}

    void open(MessageChannel channel, const LinkAddress& address) override { _sockets.open(channel, address); }
    void close(MessageChannel channel) override { _sockets.close(channel); }
    void send(MessageChannel channel, WireFrame frame, bool necessary) override {
        const auto digest = frame.id == CG_BATTLE_STATE::MessageId ? Codec::decode(frame) : std::nullopt;
        if (digest && _question->askedAt > 0) frame = *Codec::encode(falsified(*digest->as<CG_BATTLE_STATE>()));
        _sockets.send(channel, std::move(frame), necessary);
    }
    std::vector<LinkReport> poll() override {
        std::vector<LinkReport> reports = _sockets.poll();
        std::erase_if(reports, [this](const LinkReport& report) { return isAnswer(report); });
        return reports;
    }

private:
    static CG_BATTLE_STATE falsified(CG_BATTLE_STATE digest) {
        digest.playerState += 1000;
        return digest;
    }

    bool isAnswer(const LinkReport& report) {
        constexpr std::array Answers{GC_SYN_PVE_PLAYER::MessageId, GC_SYN_BATTLE_ROOM::MessageId,
                                     GC_SYN_PVP_PLAYER::MessageId, GC_SYN_PLAYER::MessageId};
        if (report.kind != LinkReport::Kind::Received || _question->askedAt == 0) return false;
        if (std::ranges::find(Answers, report.frame.id) == Answers.end()) return false;
        *_question = {.answer = Codec::decode(report.frame)};
        return true;
    }

    std::shared_ptr<Question> _question;
    SocketTransport _sockets;
};

ServerProcess::ServerProcess(std::string folder) : _folder(std::move(folder)), _question(std::make_shared<Question>()) {
    Files::createFolder(_folder);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, logFile().c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
    posix_spawn_file_actions_adddup2(&files, STDERR_FILENO, STDOUT_FILENO);
    // However this program ends, the server ends with it.
    std::vector<std::string> command{"setpriv", "--pdeathsig", "TERM", Files::packageFolder() + "game_server", _folder};
    std::vector<char*> arguments;
    for (std::string& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);
    if (posix_spawnp(&_process, "setpriv", &files, nullptr, arguments.data(), environ) != 0) std::abort();
    posix_spawn_file_actions_destroy(&files);
    while (!Files::exists(settingsFile())) {
        if (waitpid(_process, nullptr, WNOHANG) != 0) {
            logError("[ServerProcess] it doesn't start: {}", errors());
            std::abort();
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
}

ServerProcess::~ServerProcess() { end(); }

void ServerProcess::crash() {
    int serving = 0;
    std::ifstream(fmt::format("/proc/{0}/task/{0}/children", _process)) >> serving;
    if (serving == 0 || kill(serving, SIGKILL) != 0) std::abort();
    _hasCrashed = true;
}

std::string ServerProcess::end() {
    const int process = std::exchange(_process, 0);
    if (process == 0) return {};
    int status = 0;
    kill(process, SIGTERM);
    waitpid(process, &status, 0);
    return status == 0 ? errors() : fmt::format("the server has ended with status {:#x}\n{}", status, errors());
}

std::string ServerProcess::errors() const {
    std::istringstream log(Files::read(logFile()).value_or(""));
    std::string errors;
    for (std::string line; std::getline(log, line);) {
        const bool isExpected = _hasCrashed && line.find("[Supervisor]") != std::string::npos;
        if (!isExpected && line.find(" E [") != std::string::npos) errors += line + '\n';
    }
    return errors;
}

std::unique_ptr<Transport> ServerProcess::newTransport() { return std::make_unique<Links>(_question); }

std::optional<AnyMessage> ServerProcess::roster() {
    constexpr double Patience = 1;
    if (_question->answer) return std::exchange(_question->answer, {});
    if (Clock::now() < _question->askedAt + Patience) return std::nullopt;
    _question->askedAt = Clock::now();
    if (const GameObject* game = GameObject::Current()) {
        SendCG_BATTLE_STATE(game->SyncData());
    } else if (GameManager::getMapLayer()) {
        NetworkManager::sendGameStates();
    }
    return std::nullopt;
}
