// Tells both bodies of every contact on the hub, from its creation to its end, whether or not its list is running.
#pragma once

#include "engine/Signal.h"
#include "game/esc/system/BaseSystem.h"

class ContactSystemDeprecated : public BaseSystem {
public:
    ContactSystemDeprecated();

    void OnUpdate(float, float) override {}
    void Destroy() override { _contactListener.disconnect(); }

private:
    Connection _contactListener;
};
