// Each scene of the first generation's match has one, but it does nothing: the map layer handles contacts and bullets,
// with `ContactSystem` and `BulletSystem`.
#pragma once

#include <memory>

namespace classic {

class GameWorld {
public:
    static std::shared_ptr<GameWorld> Create() { return std::make_shared<GameWorld>(); }

    void Start() { _isRunning = true; }
    void Clean() { _isRunning = false; }
    void OnUpdate(float dt);

private:
    bool _isRunning = true;
};

} // namespace classic
