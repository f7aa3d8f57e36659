#include "game/esc/system/SafeRequests.h"

#include <algorithm>

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"

void SafeRequests::Push(const PushTcpSafeMsg& request) {
    const std::string& name = request.receiveType;
    _safeTCPArray.push_back({name, request.sendFuncHandle});
    logInfo("[SafeRequests] holds a request for {}", name);
    if (_replies.contains(name)) return;
    _replies[name] = EventManager::listen(name, [this, name](const void*) { _OnReceiveAnyMsg(name); });
}

void SafeRequests::SendUnsent() {
    // A send function may push another request.
    std::vector<Entry> due;
    for (Entry& entry : _safeTCPArray) {
        if (!std::exchange(entry.isSend, true)) due.push_back(entry);
    }
    for (const Entry& entry : due) {
        logInfo("[SafeRequests] send safe msg: {}", entry.receiveType);
        if (entry.sendFuncHandle) entry.sendFuncHandle();
    }
}

void SafeRequests::SendAll() {
    for (Entry& entry : _safeTCPArray) entry.isSend = false;
    SendUnsent();
}

void SafeRequests::Clear() {
    _safeTCPArray.clear();
    _replies.clear();
}

void SafeRequests::_OnReceiveAnyMsg(const std::string& name) {
    logInfo("[SafeRequests] receive safe msg: {}", name);
    const auto waits = [&](const Entry& entry) { return entry.receiveType == name; };
    _safeTCPArray.erase(std::find_if(_safeTCPArray.begin(), _safeTCPArray.end(), waits));
    if (std::none_of(_safeTCPArray.begin(), _safeTCPArray.end(), waits)) _replies.erase(name);
}
