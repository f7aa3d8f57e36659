// Makes components from their descriptions in the data. A component made in code needs no factory:
// EntityManager::AddComponent<component::Move>(entity).
#pragma once

#include "game/esc/Component.h"
#include "game/esc/ComponentData.h"

namespace G_ComponentFactory {

// Null, and a log line, for a type that the data can't describe and for a DELAY of no length.
Ref<Component> CreateComponentByData(const ComponentData& data);
// The first component of a type wins. Those that the entity's DELAY_ENABLE lists are left disabled.
void AddComponentArrayByData(const ComponentArray& array, Entity& entity);

// Writes the component's fields to the log.
void Dump(const Component& component);

} // namespace G_ComponentFactory
