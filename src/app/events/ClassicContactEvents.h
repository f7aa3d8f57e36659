// Two bodies of the first generation's match begin or cease to touch. Each of the two gets an event, named after its
// kind. The pointers are valid only while the event is being delivered.
#pragma once

#include "app/events/Declare.h"

class PhysicsBody;
namespace classic {
class Entity;
namespace GameDefined {
enum class ContactType;
}
} // namespace classic

EVENT(CONTACT_EVENT_BULLET, (classic::Entity*, bullet), (classic::Entity*, other), (const PhysicsBody*, shapeA),
      (const PhysicsBody*, shapeB), (classic::GameDefined::ContactType, contactType))
EVENT(CONTACT_EVENT_HERO, (classic::Entity*, hero), (classic::Entity*, other), (const PhysicsBody*, shapeA),
      (const PhysicsBody*, shapeB), (classic::GameDefined::ContactType, contactType))
EVENT(CONTACT_EVENT_EQUIPENT, (classic::Entity*, item), (classic::Entity*, other), (const PhysicsBody*, shapeA),
      (const PhysicsBody*, shapeB), (classic::GameDefined::ContactType, contactType))
