// What the server says over HTTP: the configuration, its state, the server list, and the phone-login and partner-app
// services.
#pragma once

#include "engine/Json.h"
#include "server/WebServer.h"

namespace server {

class Accounts;

class Documents {
public:
    // `base` is the web server's own address.
    void describe(const std::string& base, int logicPort);
    // `accounts` is null while the game server is down.
    WebServer::Reply answer(const WebServer::Request& request, Accounts* accounts);

    // The next request whose path holds this piece gets this reply.
    void answerNext(std::string pathPiece, WebServer::Reply reply);
    // The next such request gets its ordinary reply, but late.
    void delayNext(std::string pathPiece, double seconds);

    // A test may change these. The first is the configuration document's `data`.
    Json configuration;
    Json state = Json::object({{"isClose", 0}});
    Json serverList;
    // Further files, by their whole path.
    std::map<std::string, std::string> files;

private:
    struct Mishap {
        std::string pathPiece;
        std::optional<WebServer::Reply> reply;
        double delay = 0;
    };

    WebServer::Reply ordinaryAnswer(WebServer::Request request, Accounts* accounts) const;

    std::vector<Mishap> _mishaps;
};

} // namespace server
