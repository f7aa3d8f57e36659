// The event bus: the one channel over which modules tell each other what happened, server messages included.
// An event is any struct with a `Name`. It reaches every listener before `dispatchEvent` returns.
//
//     listen<CHANGE_GOLD>(this, [this] { refresh(); }); // for the life of a node
//     EventManager::dispatchEvent(CHANGE_GOLD{.needAnimation = true});
#pragma once

#include <functional>
#include <string_view>
#include <type_traits>

#include "engine/Signal.h"

namespace EventManager {
// By name, for tools and the message pump: `event` points to the struct of that name.
Connection listen(std::string_view name, std::function<void(const void* event)> listener);
void dispatch(std::string_view name, const void* event);
// The listeners to one event, or to all.
size_t listenerCount(std::string_view name = {});

// The listener takes the event or no argument. It ends with the connection, at the latest when the modules are reset.
template <class Event, class Listener>
Connection addEventListener(Listener listener) {
    return listen(Event::Name, [listener = std::move(listener)]([[maybe_unused]] const void* event) mutable {
        if constexpr (std::is_invocable_v<Listener&, const Event&>) {
            listener(*static_cast<const Event*>(event));
        } else {
            listener();
        }
    });
}

// The same for a method: `addEventListener<GC_LOGOUT>(this, &LoginScene::_OnLogout)`.
template <class Event, class Target, class Method>
Connection addEventListener(Target* target, Method method) {
    if constexpr (std::is_invocable_v<Method, Target*, const Event&>) {
        return addEventListener<Event>([target, method](const Event& event) { (target->*method)(event); });
    } else {
        return addEventListener<Event>([target, method] { (target->*method)(); });
    }
}

inline void removeEventListener(Connection& handle) { handle.disconnect(); }

template <class Event>
void dispatchEvent(const Event& event) {
    dispatch(Event::Name, &event);
}
} // namespace EventManager

// Listens until the node is removed. The listener is a function, or a method of the node:
// `listen<GC_LOGOUT>(this, &LoginScene::_OnLogout)`.
template <class Event, class Owner, class Listener>
void listen(Owner* node, Listener listener) {
    if constexpr (std::is_member_function_pointer_v<Listener>) {
        node->keep(EventManager::addEventListener<Event>(node, listener));
    } else {
        node->keep(EventManager::addEventListener<Event>(std::move(listener)));
    }
}
