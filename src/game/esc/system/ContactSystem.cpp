#include "game/esc/system/ContactSystem.h"

#include "engine/physics/Physics.h"
#include "game/prefab/body/Body.h"

void ContactSystem::Route(const Contact& contact) {
    auto* a = dynamic_cast<Body*>(contact.a.owner());
    auto* b = dynamic_cast<Body*>(contact.b.owner());
    if (!a || !b) return;
    const ContactData data{contact.points.empty() ? a->position() : contact.points.front()};
    const auto tell = contact.phase == Contact::Phase::Begin ? &Body::OnContactBegin : &Body::OnContactSeperate;
    (a->*tell)(*b, data);
    (b->*tell)(*a, data);
}

void ContactSystem::Start() {
    BaseSystem::Start();
    _contactListener = Physics::onContact(Route);
}

void ContactSystem::Stop() {
    BaseSystem::Stop();
    _contactListener.disconnect();
}
