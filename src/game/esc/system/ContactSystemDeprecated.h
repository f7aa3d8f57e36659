// Tells both bodies of every contact on the hub. It does so for as long as it exists, even while its list is stopped.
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
