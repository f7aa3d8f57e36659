// A client without a screen: it opens both links, logs in as a visitor and keeps its session alive. Bots and tests
// speak to the server through it.
#pragma once

#include <functional>

#include "app/network/Transport.h"

namespace server {

class Caller {
public:
    Caller(std::unique_ptr<Transport> transport, LinkAddress address);

    // Opens a fresh logic link.
    void connect();
    // Logs in over a fresh link. An unknown device is registered; for an empty or taken name, the server chooses one.
    void logIn(std::string deviceId, std::string name = {});
    void hangUp();
    void send(const AnyMessage& message);
    // Takes what has arrived into the inbox.
    void work();

    // 0 before the login reply.
    int64_t userId() const { return _userId; }
    const std::string& token() const { return _token; }

    template <class Message>
    std::vector<Message> heard() const {
        std::vector<Message> found;
        for (const AnyMessage& message : inbox) {
            if (const Message* typed = message.as<Message>()) found.push_back(*typed);
        }
        return found;
    }

    // Oldest first; its reader empties it.
    std::vector<AnyMessage> inbox;

private:
    void take(const AnyMessage& message);
    void signUp();

    std::unique_ptr<Transport> _transport;
    LinkAddress _address;
    std::string _deviceId;
    std::string _name;
    std::string _token;
    int64_t _userId = 0;
    bool _connected = false;
    double _nextHeartbeat = 0;
};

} // namespace server
