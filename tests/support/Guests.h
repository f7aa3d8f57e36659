// Further players in a LocalGame. Each is a real client in a process of its own, since a client's modules are global,
// and plays frame by frame with the first one, so that a game of several stays the same every time.
#pragma once

#include <string>
#include <utility>

#include "server/Traffic.h"

// A guest, as the first client's process sees it.
class Guest {
public:
    // Starts this program as `--guest SOCKET SETTINGS PICTURES`, with a file of settings that lead to the server.
    Guest(std::string name, std::string settingsFile, std::string pictureFolder);
    Guest(const Guest&) = delete;
    ~Guest();

    // Works its sockets once.
    server::Traffic::Report work();
    // Lets its next frame happen, beside that of the others.
    void step();
    // It plays this step of a road in the frames to come, and is busy meanwhile.
    void play(const std::string& line);

    const std::string& name() const { return _name; }
    bool isBusy() const { return _state.busy; }
    bool isTransferring() const { return _state.transferring; }
    // 0 before the login.
    int64_t userId() const { return _state.userId; }
    // The error of its last step; empty if the step succeeded.
    const std::string& failure() const { return _failure; }

private:
    friend class GuestSeat;
    struct State {
        server::Traffic::Report traffic;
        int64_t userId = 0;
        bool transferring = false;
        bool busy = false;
    };

    std::string _name, _failure;
    int _socket = -1;
    int _process = 0;
    State _state;
};

// A guest, as its own process sees it.
class GuestSeat {
public:
    explicit GuestSeat(int socket) : _socket(socket) {}

    std::unique_ptr<Transport> newTransport() { return _traffic->newTransport(); }
    // Waits until the first client lets a frame happen. If that client has gone, the process ends.
    void awaitFrame();
    // The step that has come, if any; its end is told with `finish`.
    std::string takeLine() { return std::exchange(_line, {}); }
    void finish(const std::string& failure);

private:
    int _socket;
    bool _busy = false;
    std::string _line, _failure;
    std::shared_ptr<server::Traffic> _traffic = std::make_shared<server::Traffic>();
};
