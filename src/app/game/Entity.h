// The game object behind a physics body of the first generation's match: a set of components. A contact or a query
// gives the body, and the body leads to the entity:
//
//     const auto* contact = EntityOf(physicsBody)->GetComponent<ActiveComponents::Contact>();
#pragma once

#include <map>
#include <memory>

#include "app/game/component/Components.h"

class PhysicsBody;

namespace classic {

class Entity : public std::enable_shared_from_this<Entity> {
public:
    // Replaces a component of the same type.
    template <class T>
    T& AddComponent(T component = {}) {
        auto owned = std::make_unique<T>(std::move(component));
        T& added = *owned;
        _components[T::Type] = std::move(owned);
        return added;
    }
    template <class T>
    T* GetComponent() const {
        const auto found = _components.find(T::Type);
        return found == _components.end() ? nullptr : static_cast<T*>(found->second.get());
    }
    template <class T>
    void RemoveCompont() {
        _components.erase(T::Type);
    }
    bool ExistComponent(ComponentType type) const { return _components.contains(type); }

    void SetPrefab(Node* node) { _prefab = node; }
    Node* GetPrefab() const { return _prefab.get(); }

private:
    std::map<ComponentType, std::unique_ptr<Component>> _components;
    Weak<Node> _prefab;
};

// A node whose physics bodies stand for an entity. Bodies hang under the scene's collision root, in map points; their
// owners move them.
class EntityBody : public Node {
public:
    explicit EntityBody(std::shared_ptr<Entity> entity = std::make_shared<Entity>()) : _entity(std::move(entity)) {}

    Entity& GetEntity() const { return *_entity; }
    void Destroy() { removeFromParent(); }

private:
    std::shared_ptr<Entity> _entity;
};

// Null for a body without an entity.
Entity* EntityOf(const PhysicsBody& body);

} // namespace classic
