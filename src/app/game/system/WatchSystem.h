// Chooses the player from whose eyes the map is seen, and lifts the roof again from over whoever was it before.
// Nothing that runs uses it: `MatchRoster` knows whom the camera follows.
#pragma once

#include <memory>

namespace classic {

class Entity;

class WatchSystem {
public:
    // A player who stops being it is marked in one update, and loses his mark in the next.
    void OnUpdate(float dt);
    // Null when nobody is.
    Entity* Watch() const { return _watched.lock().get(); }
    void Clean() { _watched.reset(); }

private:
    std::weak_ptr<Entity> _watched;
};

} // namespace classic
