#include "game/esc/system/ContactSystemDeprecated.h"

#include "engine/physics/Physics.h"
#include "game/esc/system/ContactSystem.h"

ContactSystemDeprecated::ContactSystemDeprecated()
    : BaseSystem("ContactSystemDeprecated"), _contactListener(Physics::onContact([](Contact contact) {
          contact.points = {};
          ContactSystem::Route(contact);
      })) {}
