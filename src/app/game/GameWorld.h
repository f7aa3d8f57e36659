// What runs beside the players in the first generation's match: contacts and bullets.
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
