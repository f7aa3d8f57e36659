// The local server as ./play runs it: the program `game_server`, with a process and a clock of its own. A test can't
// reach into it. It reports a match only as it does to any client that has missed something.
#pragma once

#include <optional>

#include "app/messages_cn/MessageType.h"
#include "app/network/Transport.h"

class ServerProcess {
public:
    // The server's files are in that folder. If it can't start, the calling process ends.
    explicit ServerProcess(std::string folder);
    ServerProcess(const ServerProcess&) = delete;
    ~ServerProcess();

    // A file of settings that lead a client to this server.
    std::string settingsFile() const { return _folder + "/client.settings"; }
    // Kills the process that serves. The program starts another one.
    void crash();
    // Ends the server as ./play does. Returns "", or what went wrong at any time, by the errors in its log.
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
