#include "app/manager/EventManager.h"

#include <string>
#include <unordered_map>

#include "engine/Modules.h"

namespace {
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

struct State {
    std::unordered_map<std::string, Signal<const void*>, NameHash, std::equal_to<>> listeners;
};

State& state() { return Modules::get<State>(); }
} // namespace

Connection EventManager::listen(std::string_view name, std::function<void(const void*)> listener) {
    return state().listeners[std::string(name)].connect(std::move(listener));
}

void EventManager::dispatch(std::string_view name, const void* event) {
    const auto& listeners = state().listeners;
    if (const auto found = listeners.find(name); found != listeners.end()) found->second.emit(event);
}

size_t EventManager::listenerCount(std::string_view name) {
    size_t count = 0;
    for (const auto& [key, signal] : state().listeners) {
        if (name.empty() || key == name) count += signal.size();
    }
    return count;
}
