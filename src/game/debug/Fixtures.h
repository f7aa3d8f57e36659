// Plays what the server would have sent, from the JSON files below "res/debug" (`KestDebug::WriteTabelToFile` writes
// such files). A missing or broken one is named in the log and in a toast, and nothing is played.
//
//     Fixtures::play<GC_CHANGE_HP>("debug/battle/ChangeHp.json", [](GC_CHANGE_HP& change) { change.curHp = 100; });
#pragma once

#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"

namespace Fixtures {

// An object or an array.
std::optional<Json> read(std::string_view path);

// As a message or record.
template <class Declared>
std::optional<Declared> get(std::string_view path) {
    const std::optional<Json> json = read(path);
    return json ? std::optional(MessageJson::fromJson<Declared>(*json)) : std::nullopt;
}

// Empty for anything but an array of such records.
template <class Declared>
std::vector<Declared> list(std::string_view path) {
    std::vector<Declared> all;
    if (const std::optional<Json> json = read(path)) {
        for (const Json& item : json->items()) all.push_back(MessageJson::fromJson<Declared>(item));
    }
    return all;
}

template <class Message>
void play(std::string_view path) {
    if (const auto message = get<Message>(path)) EventManager::dispatchEvent(*message);
}
// `change` fits the message to the running game.
template <class Message, class Change>
void play(std::string_view path, const Change& change) {
    auto message = get<Message>(path);
    if (!message) return;
    change(*message);
    EventManager::dispatchEvent(*message);
}

} // namespace Fixtures
