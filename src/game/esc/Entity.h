// One live object of a match: an id with at most one component of each type, owned by a prefab. Components are added
// and removed through EntityManager.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "game/esc/Component.h"

class BasePrefab;
class EntityRegistry;

// A removed entity still gives its components, all disabled, for as long as its prefab exists. After that a Ref to it
// finds no component and no prefab.
class Entity final : public Counted {
public:
    int Id() const { return _id; }
    bool IsRemoved() const { return _registry == nullptr; }

    // Null when the entity has none.
    template <class T>
    T* Get() const {
        return static_cast<T*>(Get(T::TypeId));
    }
    Component* Get(G_COMPONENT_TYPES type) const {
        const auto index = static_cast<unsigned>(type);
        return index < ComponentTypeLimit && _places[index] ? _components[_places[index] - 1].get() : nullptr;
    }
    // Null also while the component is disabled.
    template <class T>
    T* GetEnabled() const {
        T* component = Get<T>();
        return component && component->IsEnable() ? component : nullptr;
    }
    const std::vector<Ref<Component>>& Map() const { return _components; }
    // They stay attached and listed.
    void DisableAllComponents();

    // Null once the node is freed; with a T also when the node is no T.
    template <class T = BasePrefab>
    T* Prefab() const {
        return dynamic_cast<T*>(_prefab);
    }
    void SetPrefab(BasePrefab* prefab) { _prefab = prefab; }

private:
    friend class EntityRegistry;

    Entity(int id, EntityRegistry& registry);
    ~Entity() override;

    bool Add(Component& component);
    // Gives the component, disabled, or null.
    Ref<Component> Remove(G_COMPONENT_TYPES type);
    void Clean();
    static void Orphan(Component& component);

    int _id;
    EntityRegistry* _registry;
    size_t _registryPlace = 0;
    bool _awaitsSweep = false;
    BasePrefab* _prefab = nullptr;
    std::vector<Ref<Component>> _components;
    std::array<uint8_t, ComponentTypeLimit> _places{}; // by type: 1 + the index in _components, or 0
};
