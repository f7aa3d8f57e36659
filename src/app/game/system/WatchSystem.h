// Chooses the player through whose eyes the map is seen, and restores the roof over the previous one.
// Nothing that runs uses it: `MatchRoster` knows whom the camera follows.
#pragma once

#include <memory>

namespace classic {

class Entity;

class WatchSystem {
public:
    // A player who is no longer watched is marked in one update, and loses the component in the next.
    void OnUpdate(float dt);
    // Null if nobody is watched.
    Entity* Watch() const { return _watched.lock().get(); }
    void Clean() { _watched.reset(); }

private:
    std::weak_ptr<Entity> _watched;
};

} // namespace classic
