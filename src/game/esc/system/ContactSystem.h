// While started, tells both bodies of every contact that the physics world reports. Contacts come between two updates.
#pragma once

#include "engine/Signal.h"
#include "game/esc/system/BaseSystem.h"

struct Contact;

class ContactSystem : public BaseSystem {
public:
    ContactSystem() : BaseSystem("ContactSystem") {}

    // Ignores a contact unless both sides are a Body.
    static void Route(const Contact& contact);

    void Start() override;
    void Stop() override;
    void OnUpdate(float, float) override {}

private:
    Connection _contactListener;
};
