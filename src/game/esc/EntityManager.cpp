#include "game/esc/EntityManager.h"

#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"

// Removal finds the registry through the entity, so that nodes freed after a reset of the modules don't revive it.
class EntityRegistry {
public:
    EntityRegistry() {
        for (Ref<ComponentPool>& pool : _pools) pool = new ComponentPool;
    }

    ~EntityRegistry() {
        while (!_all.empty()) Remove(*_all.back());
        Sweep();
    }

    ComponentPool& Pool(G_COMPONENT_TYPES type) { return *_pools.at(static_cast<size_t>(type)); }
    size_t Count() const { return _all.size(); }

    Entity& CreateEntity() {
        Entity& entity = *_all.emplace_back(new Entity(++_idMaker, *this));
        entity._registryPlace = _all.size() - 1;
        return entity;
    }

    bool AddComponent(Entity& entity, Component& component) {
        component._id = ++_idComponentMaker;
        if (!entity.Add(component)) return false;
        if (entity.IsRemoved()) {
            component.Disable();
        } else {
            component._pool->List(component);
        }
        return true;
    }

    void RemoveComponent(Entity& entity, G_COMPONENT_TYPES type) {
        Ref<Component> component = entity.Remove(type);
        if (!component) return;
        component->_pool->Unlist(*component);
        _removedComponents.push_back({&entity, std::move(component)});
    }

    static void Remove(Entity& entity) {
        EntityRegistry* registry = std::exchange(entity._registry, nullptr);
        if (!registry) return;
        for (const Ref<Component>& component : entity.Map()) {
            component->Disable();
            component->_pool->Unlist(*component);
        }
        entity._awaitsSweep = true;
        registry->_removedEntities.emplace_back(&entity);

        std::vector<Ref<Entity>>& all = registry->_all;
        all.back()->_registryPlace = entity._registryPlace;
        all[entity._registryPlace] = all.back();
        all.pop_back();
    }

    static void Abandon(Entity& entity) {
        Remove(entity);
        entity.SetPrefab(nullptr);
        for (const Ref<Component>& component : entity.Map()) component->OnOrphaned();
        if (!entity._awaitsSweep) entity.Clean();
    }

    // One by one, since freeing a component may free a node, which removes more.
    void Sweep() {
        while (!_removedComponents.empty() || !_removedEntities.empty()) {
            if (!_removedComponents.empty()) {
                const RemovedComponent removed = pop(_removedComponents);
                Entity* owner = removed.component->Entity();
                const bool addedAgain = owner && owner->Get(removed.component->Type()) == removed.component.get();
                if (!addedAgain) Entity::Orphan(*removed.component);
                continue;
            }
            const Ref<Entity> entity = pop(_removedEntities);
            entity->_awaitsSweep = false;
            if (!entity->_prefab) entity->Clean();
        }
    }

private:
    struct RemovedComponent {
        Ref<Entity> entity;
        Ref<Component> component;
    };

    template <class T>
    static T pop(std::vector<T>& list) {
        T last = std::move(list.back());
        list.pop_back();
        return last;
    }

    int _idMaker = 0;
    int _idComponentMaker = 0;
    std::array<Ref<ComponentPool>, ComponentTypeLimit> _pools;
    std::vector<Ref<Entity>> _all;
    std::vector<Ref<Entity>> _removedEntities;
    std::vector<RemovedComponent> _removedComponents;
};

namespace {
EntityRegistry& registry() { return Modules::get<EntityRegistry>(); }
} // namespace

namespace EntityManager {

ComponentPool& Pool(G_COMPONENT_TYPES type) { return registry().Pool(type); }

Entity& CreateEntity() { return registry().CreateEntity(); }

size_t EntityCount() { return registry().Count(); }

bool AddComponent(Entity& entity, Component& component) { return registry().AddComponent(entity, component); }

void RemoveComponent(Entity& entity, G_COMPONENT_TYPES type) { registry().RemoveComponent(entity, type); }

void RemoveAllComponent(Entity& entity) {
    while (!entity.Map().empty()) RemoveComponent(entity, entity.Map().back()->Type());
}

void Remove(Entity& entity) { EntityRegistry::Remove(entity); }

void Abandon(Entity& entity) { EntityRegistry::Abandon(entity); }

void Sweep() { registry().Sweep(); }

Entity* GetBrawlerEntity(std::optional<int64_t> userId) {
    const int64_t sought = userId ? *userId : UserInfo::getUserId();
    // 0 marks a brawler that has no data yet.
    if (sought == 0) return nullptr;
    for (const auto& brawlerC : GetComponentArray<component::Brawler>()) {
        if (brawlerC.userId == sought) return brawlerC.Entity();
    }
    return nullptr;
}

void AddViewGrid(Entity& entity, component::GridTarget& target) {
    if (!AddComponent(entity, target)) return;
    auto* grid = GetComponent<component::ViewGrid>();
    const auto* pointC = entity.Get<component::Point>();
    if (!grid || !pointC) return;
    const Rect area = target.AreaAt(pointC->Get());
    for (size_t cell = 0; cell < grid->array.size(); ++cell) {
        if (grid->CellRect(cell).intersects(area)) grid->array[cell].emplace_back(&target);
    }
}

} // namespace EntityManager
