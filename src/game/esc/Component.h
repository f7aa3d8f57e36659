// What every component shares: its id, type, entity and pause switch. The kinds are plain records in namespace
// `component` (components/), made by EntityManager.
#pragma once

#include <cstdint>
#include <functional>

#include "game/esc/ComponentTypes.h"
#include "game/esc/Ref.h"

class ComponentPool;
class Entity;

class Component : public Counted {
public:
    // 0 until the component is given to an entity.
    int Id() const { return _id; }
    G_COMPONENT_TYPES Type() const { return _type; }
    // Never null for a component that a walk meets or an entity gave in this frame. Null before it is added, and
    // for one that a Ref has kept beyond the end of its owner.
    ::Entity* Entity() const { return _entity; }

    // Most systems pass over a disabled component, whose fields keep their values. Removal disables it too.
    bool IsEnable() const { return _enable; }
    void Enable() { _enable = true; }
    void Disable() { _enable = false; }

    int Flag() const { return _flag; }
    void SetFlag(int flag) { _flag = flag; }

    // Runs the kind's OnExit. Removing a component does not.
    void Exit() { OnExit(); }

protected:
    explicit Component(G_COMPONENT_TYPES type) : _type(type) {}

    virtual void OnExit() {}
    // The component is losing its entity for good. A kind whose callbacks can still be run through a Ref forgets them
    // here, since they point into an owner that is gone.
    virtual void OnOrphaned() {}

private:
    friend class ComponentPool;
    friend class ::Entity;
    friend class EntityRegistry;

    void free() final;

    ::Entity* _entity = nullptr;
    ComponentPool* _pool = nullptr;
    int _place = -1; // in the pool's list
    int _id = 0;
    int _flag = 0;
    G_COMPONENT_TYPES _type;
    bool _enable = true;
};

// The base of the one kind that has type id T.
template <G_COMPONENT_TYPES T>
struct ComponentOf : Component {
    static constexpr G_COMPONENT_TYPES TypeId = T;
    ComponentOf() : Component(T) {}
};

// Calls a component's callback if it is set. It runs a copy, so the callback may replace or clear itself.
template <class... Parameters, class... Arguments>
void RunCallback(const std::function<void(Parameters...)>& callback, Arguments&&... arguments) {
    if (!callback) return;
    const auto copy = callback;
    copy(std::forward<Arguments>(arguments)...);
}
