#include "app/game/system/ContactSystem.h"

#include "app/events/ClassicContactEvents.h"
#include "app/game/Entity.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "engine/physics/Physics.h"

namespace classic {
namespace {

void tell(Entity& own, Entity& other, const PhysicsBody& shapeA, const PhysicsBody& shapeB,
          GameDefined::ContactType type) {
    switch (own.GetComponent<ActiveComponents::Contact>()->category) {
        case GameDefined::Categorys::Bullet:
            return EventManager::dispatchEvent(CONTACT_EVENT_BULLET{&own, &other, &shapeA, &shapeB, type});
        case GameDefined::Categorys::Hero:
            return EventManager::dispatchEvent(CONTACT_EVENT_HERO{&own, &other, &shapeA, &shapeB, type});
        case GameDefined::Categorys::MapItem:
            return EventManager::dispatchEvent(CONTACT_EVENT_EQUIPENT{&own, &other, &shapeA, &shapeB, type});
        default:
            return;
    }
}

void onContact(const ::Contact& contact) {
    Entity* a = EntityOf(contact.a);
    Entity* b = EntityOf(contact.b);
    auto* contactA = a ? a->GetComponent<ActiveComponents::Contact>() : nullptr;
    auto* contactB = b ? b->GetComponent<ActiveComponents::Contact>() : nullptr;
    if (!contactA || !contactB) return;
    contactA->contact = b->weak_from_this();
    contactB->contact = a->weak_from_this();
    const auto type =
        contact.phase == ::Contact::Phase::Begin ? GameDefined::ContactType::Begin : GameDefined::ContactType::Seperate;
    tell(*a, *b, contact.a, contact.b, type);
    tell(*b, *a, contact.b, contact.a, type);
}

} // namespace

ContactSystem::ContactSystem() : _contacts(Physics::onContact(onContact)) {}

void ContactSystem::Clean() {
    logInfo("ContactSystem:Clean()");
    _contacts = {};
}

} // namespace classic
