#include "tests/support/Guests.h"

#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cstdlib>

#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Log.h"

namespace {

// The first letter of a packet; a step's text follows it.
constexpr char WorkPacket = 'w', FramePacket = 'f', PlayPacket = 'p';
constexpr size_t LongestPacket = 60000;

void sendPacket(int socket, const std::string& packet) {
    if (::send(socket, packet.data(), packet.size(), MSG_NOSIGNAL) < 0) logError("[Guest] the other end has gone");
}

// Empty when the other end has gone.
std::string receivePacket(int socket) {
    std::string packet(LongestPacket, '\0');
    const ssize_t length = ::recv(socket, packet.data(), packet.size(), 0);
    packet.resize(std::max<ssize_t>(length, 0));
    return packet;
}

} // namespace

Guest::Guest(std::string name, std::string settingsFile, std::string pictureFolder) : _name(std::move(name)) {
    std::array<int, 2> ends{};
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends.data()) != 0) std::abort();
    _socket = ends[0];
    // The guest inherits no other open files, or it would keep the server's ports open after the server stops.
    constexpr int Theirs = STDERR_FILENO + 1;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], Theirs);
    posix_spawn_file_actions_addclosefrom_np(&files, Theirs + 1);
    std::string program = "pilot", option = "--guest", number = std::to_string(Theirs);
    const std::array<char*, 6> arguments{program.data(),      option.data(),        number.data(),
                                         settingsFile.data(), pictureFolder.data(), nullptr};
    if (posix_spawn(&_process, "/proc/self/exe", &files, nullptr, arguments.data(), environ) != 0) std::abort();
    posix_spawn_file_actions_destroy(&files);
    ::close(ends[1]);
}

Guest::~Guest() {
    ::close(_socket);
    waitpid(_process, nullptr, 0);
}

server::Traffic::Report Guest::work() {
    sendPacket(_socket, {WorkPacket});
    const std::string packet = receivePacket(_socket);
    if (packet.size() < sizeof(State)) {
        _state = {};
        _failure = "its process has ended";
        return {};
    }
    std::memcpy(&_state, packet.data(), sizeof(State));
    _failure = packet.substr(sizeof(State));
    return _state.traffic;
}

void Guest::step() { sendPacket(_socket, FramePacket + std::to_string(Clock::nowMs())); }

void Guest::play(const std::string& line) {
    _state.busy = true;
    _failure.clear();
    sendPacket(_socket, PlayPacket + line);
}

void GuestSeat::awaitFrame() {
    for (;;) {
        const std::string packet = receivePacket(_socket);
        // Ends without closing the engine, whose scenes would wait for a server that has gone.
        if (packet.empty()) std::_Exit(0);
        if (packet[0] == FramePacket)
            return Clock::shiftWall(static_cast<double>(std::stoll(packet.substr(1)) - Clock::nowMs()) / 1000);
        if (packet[0] == PlayPacket) {
            _line = packet.substr(1);
            _busy = true;
            continue;
        }
        _traffic->workClients();
        const Guest::State state{_traffic->takeReport(), UserInfo::getUserId(), Http::isTransferring(), _busy};
        sendPacket(_socket, std::string(reinterpret_cast<const char*>(&state), sizeof state) + _failure);
    }
}

void GuestSeat::finish(const std::string& failure) {
    _busy = false;
    _failure = failure.substr(0, LongestPacket / 2);
}
