// Hands out entities and components and keeps, for the systems, the components of each type together. It lives until
// the loading scene resets the modules; entities leave it one by one, as their prefabs leave the stage.
#pragma once

#include <cstdint>
#include <new>
#include <optional>

#include "game/esc/ComponentPool.h"
#include "game/esc/Entity.h"

namespace component {
struct GridTarget;
}

namespace EntityManager {

ComponentPool& Pool(G_COMPONENT_TYPES type);

// A prefab makes its own. Any other entity stays until it is removed.
Entity& CreateEntity();
size_t EntityCount();

// A component that is on no entity yet, or never will be: the fixed origin of an explosion, say.
template <class T, class... Arguments>
Ref<T> Make(Arguments&&... arguments) {
    ComponentPool& pool = Pool(T::TypeId);
    T* component = new (pool.Allocate(sizeof(T))) T(std::forward<Arguments>(arguments)...);
    pool.Adopt(*component);
    return component;
}

// False, and a log line, when the entity already has one of the type. A removed entity takes it disabled.
bool AddComponent(Entity& entity, Component& component);
// Makes and adds a T. Gives the entity's T, which is the earlier one if there was one.
template <class T, class... Arguments>
T& AddComponent(Entity& entity, Arguments&&... arguments) {
    AddComponent(entity, *Make<T>(std::forward<Arguments>(arguments)...));
    return *entity.Get<T>();
}
// The entity's T, made now if it has none.
template <class T>
T& GetOrAddComponent(Entity& entity) {
    T* component = entity.Get<T>();
    return component ? *component : AddComponent<T>(entity);
}

// The removals disable and unlist at once, and free nothing before the next Sweep.
void RemoveComponent(Entity& entity, G_COMPONENT_TYPES type);
template <class T>
void RemoveComponent(Entity& entity) {
    RemoveComponent(entity, T::TypeId);
}
// The entity stays, and can take new components.
void RemoveAllComponent(Entity& entity);
// Does nothing the second time.
void Remove(Entity& entity);
// Removes the entity of a prefab that is being freed, and lets its components go.
void Abandon(Entity& entity);
// Frees what was removed and is kept by no Ref. The system lists call it before each update; never call it during one.
void Sweep();

//     for (auto& moveC : EntityManager::GetComponentArray<component::Move>()) ...
template <class T>
ComponentWalk<T> GetComponentArray() {
    return ComponentWalk<T>(Pool(T::TypeId));
}
// For the types of which a scene holds one; null when there is none.
template <class T>
T* GetComponent() {
    return static_cast<T*>(Pool(T::TypeId).First());
}

// Without an id, the local player's. Null when there is no such brawler.
Entity* GetBrawlerEntity(std::optional<int64_t> userId = std::nullopt);

// Adds the target and files it, once, in every cell of the view grid that its rectangle at the entity's point meets.
void AddViewGrid(Entity& entity, component::GridTarget& target);

} // namespace EntityManager
