// The local server as ./play runs it: the program `game_server`, with a process and a clock of its own. Nothing reaches
// into it. What it has of a match it tells as it tells any client that has missed something.
#pragma once

#include <optional>

#include "app/messages_cn/MessageType.h"
#include "app/network/Transport.h"

class ServerProcess {
public:
    // Its files lie in that folder. The process of the game ends when it can't start.
    explicit ServerProcess(std::string folder);
    ServerProcess(const ServerProcess&) = delete;
    ~ServerProcess();

    // They lead a client here.
    std::string settingsFile() const { return _folder + "/client.settings"; }
    // Kills the process that serves. The program starts another one.
    void crash();
    // Ends it as ./play does. Empty, or what went wrong, also before: the errors of its log.
    std::string end();

    // A client's links, on threads of their own.
    std::unique_ptr<Transport> newTransport();
    // The server's list of all who are in the client's match. Nothing until it has come: ask again in the next frame.
    std::optional<AnyMessage> roster();

private:
    std::string logFile() const { return _folder + "/log"; }
    std::string errors() const;

    struct Question;
    class Links;

    std::string _folder;
    int _process = 0;
    bool _hasCrashed = false;
    std::shared_ptr<Question> _question;
};
