#include "game/esc/Entity.h"

#include "engine/Log.h"

namespace {
constexpr size_t UsualComponentCount = 8;

size_t indexOf(G_COMPONENT_TYPES type) { return static_cast<size_t>(type); }
} // namespace

Entity::Entity(int id, EntityRegistry& registry) : _id(id), _registry(&registry) {
    _components.reserve(UsualComponentCount);
}

Entity::~Entity() { Clean(); }

void Entity::DisableAllComponents() {
    for (const Ref<Component>& component : _components) component->Disable();
}

bool Entity::Add(Component& component) {
    if (Get(component.Type())) {
        logError("Entity:Add(c) is exist! t: {}", indexOf(component.Type()));
        return false;
    }
    _components.emplace_back(&component);
    _places[indexOf(component.Type())] = static_cast<uint8_t>(_components.size());
    component._entity = this;
    return true;
}

Ref<Component> Entity::Remove(G_COMPONENT_TYPES type) {
    Ref<Component> component = Get(type);
    if (!component) return nullptr;
    component->Disable();
    const uint8_t place = _places[indexOf(type)];
    _places[indexOf(_components.back()->Type())] = place;
    _places[indexOf(type)] = 0;
    _components[place - 1] = _components.back();
    _components.pop_back();
    return component;
}

void Entity::Clean() {
    const std::vector<Ref<Component>> components = std::exchange(_components, {});
    _places.fill(0);
    for (const Ref<Component>& component : components) Orphan(*component);
}

void Entity::Orphan(Component& component) {
    component._entity = nullptr;
    component.Disable();
    component.OnOrphaned();
}
