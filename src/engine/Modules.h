// The registries of module state. A module is a set of functions over one record, which is made at its first use.
// Game thread only.
#pragma once

#include "engine/Signal.h"

namespace Modules {
namespace detail {
enum class Life { Run, Lasting };
void enlist(Life life, void (*drop)());

template <class T, Life life>
T& record() {
    static T* held = nullptr;
    if (!held) {
        held = new T();
        enlist(life, [] { delete std::exchange(held, nullptr); });
    }
    return *held;
}
} // namespace detail

// State that starts afresh with every return to the loading scene.
template <class T>
T& get() {
    return detail::record<T, detail::Life::Run>();
}

// State that outlives `reset`: the engine's own, the state store's set-up, the links to the host.
template <class T>
T& lasting() {
    return detail::record<T, detail::Life::Lasting>();
}

// Keeps a listener or timer that has no other owner until the next `reset`.
void keep(Connection connection);
// Drops what `get` made, the youngest first.
void reset();
// Drops the lasting state too, as when the process ends.
void resetAll();
} // namespace Modules
