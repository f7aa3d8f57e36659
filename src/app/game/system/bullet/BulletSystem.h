// Moves the match's bullets. The map layer owns one, and calls it once a frame; contacts come from the ContactSystem.
#pragma once

#include "engine/Signal.h"

struct CONTACT_EVENT_BULLET;

namespace classic {

class Entity;

// Records what each bullet has touched.
class BulletContactSystem {
public:
    BulletContactSystem();

    void Clean() { _touches = {}; }

private:
    Connection _touches;
};

// Moves a bullet, until its range or its time ends the flight.
namespace BulletMoveSystem {
void OnUpdate(float dt, Entity& bullet);
}

// Lets the bullet's node react to hits and to the end of the flight.
namespace BulletDrawSystem {
void OnUpdate(Entity& bullet);
}

class BulletSystem {
public:
    void OnUpdate(float dt);
    void Clean() { _contactSystem.Clean(); }

private:
    BulletContactSystem _contactSystem;
};

} // namespace classic
