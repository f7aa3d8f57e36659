// The requests that a heartbeat system keeps until their reply has come (see G_Utility::PushTcpSafeMsg). One reply
// settles the oldest request that waits for it.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/Signal.h"

struct PushTcpSafeMsg;

class SafeRequests {
public:
    SafeRequests() = default;
    SafeRequests(const SafeRequests&) = delete;
    SafeRequests& operator=(const SafeRequests&) = delete;

    void Push(const PushTcpSafeMsg& request);
    // Both in the order pushed.
    void SendUnsent();
    void SendAll();
    void Clear();

private:
    struct Entry {
        std::string receiveType;
        std::function<void()> sendFuncHandle;
        bool isSend = false;
    };

    void _OnReceiveAnyMsg(const std::string& name);

    std::vector<Entry> _safeTCPArray;
    std::map<std::string, Connection> _replies;
};
