// Walks the players of the hub, keeps the camera on the local player and tells the server where this player is.
#pragma once

#include "game/esc/components/Movement.h"
#include "game/esc/system/BaseSystem.h"

class MoveSystemDeprecated : public BaseSystem {
public:
    static constexpr int UpdatesPerReport = 50;

    MoveSystemDeprecated() : BaseSystem("MoveSystemDeprecated") {}

    // Puts this point of the map in the middle of the screen.
    static void LookAt(Vec2 point);

    void OnUpdate(float tick, float dt) override;
    void Move(component::Move& moveC, float dt);

private:
    void Report(Vec2 position);

    int _tempFrame = 0;
    bool _isPushPoint = false;
    Vec2 _pushPoint; // the last one reported
};
