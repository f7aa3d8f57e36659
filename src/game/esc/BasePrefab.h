// A node that owns an entity: the base of brawlers, bullets, launchers, map pieces and elements. The entity is made
// with the node and removed when the node leaves the stage, so a prefab can't be moved to another parent there.
#pragma once

#include <string_view>

#include "engine/Node.h"
#include "game/esc/EntityManager.h"

// Inside a subclass `Entity` is the method; the type is `::Entity`.
class BasePrefab : public Node {
public:
    ~BasePrefab() override;

    std::string_view Key() const { return _key; }
    ::Entity& Entity() const { return *_entity; }
    // True once the node has left the stage, or was removed before it got there.
    bool HasEnded() const { return _ended; }

    // Callbacks given to the entity's own components may capture `this`.
    template <class T, class... Arguments>
    T& AddComponent(Arguments&&... arguments) {
        return EntityManager::AddComponent<T>(*_entity, std::forward<Arguments>(arguments)...);
    }
    template <class T>
    T* GetComponent() const {
        return _entity->Get<T>();
    }
    template <class T>
    void RemoveComponent() {
        EntityManager::RemoveComponent<T>(*_entity);
    }

    // Once a frame: from the prefab system if the entity has a component::Prefab, or for an element from its owner.
    // `tick` is the steady clock's seconds since the last update, `dt` the frame's.
    virtual void OnUpdate(float /*tick*/, float /*dt*/) {}
    // Takes the node off its parent. It stays usable to the end of the frame.
    virtual void Destroy();

protected:
    // `key` is the class's name, a literal.
    explicit BasePrefab(std::string_view key);

    // Runs once, after those of the children and before the entity is removed: the place to destroy bodies.
    virtual void _OnExit() {}

private:
    friend class BaseElement;

    void onExit() final { End(); }
    void onRemoved() final { End(); }
    virtual void End();

    std::string_view _key;
    Ref<::Entity> _entity;
    bool _ended = false;
};
