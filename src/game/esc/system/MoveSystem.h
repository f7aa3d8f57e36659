// Moves every entity that has an enabled Move, by the motion shapes that its other components ask for. It also tells
// the server where the player's hero is, and keeps the camera on the followed entity.
#pragma once

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "game/esc/components/Movement.h"
#include "game/esc/system/BaseSystem.h"

class MoveSystem : public BaseSystem {
public:
    // The position goes out at most once in `updateFrame` updates.
    explicit MoveSystem(int updateFrame)
        : BaseSystem("MoveSystem"),
          _updateFrame(updateFrame),
          _onLinkBack(EventManager::addEventListener<BattleLinkBack>([this] { _pushPoint.reset(); })) {}

    void OnUpdate(float tick, float dt) override;
    void Move(component::Move& moveC, float dt);
    // The distance of this update according to the entity's UniformSpeed stages; none if no stage is left.
    static std::optional<float> StagedStep(const Entity& entity, component::Move& moveC, float dt);

private:
    void SendPosition(Vec2 position);

    int _updateFrame;
    int _tempFrame = 0;
    bool _isPushPoint = false;
    std::optional<Vec2> _pushPoint; // the last one sent, rounded down; none if it may have been lost with the link
    Connection _onLinkBack;
};
