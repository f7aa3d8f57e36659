// The sight of guns that fire when the attack stick is let go: holding the stick widens the view and narrows the
// spread, the release fires one shot. BattlDragRangeView hands it the attack stick's touches.
#pragma once

#include "engine/Node.h"
#include "game/esc/Ref.h"

class Entity;
class GunManager;
class Sprite;
namespace component {
struct AutoAim;
struct Move;
struct StateSender;
struct ViewLookOut;
} // namespace component
namespace controller {
struct TouchChange;
}

class BattleGunRangeSight : public Node {
public:
    static std::shared_ptr<BattleGunRangeSight> Create();

    BattleGunRangeSight();

    void OnFMessage_TouchChange(const controller::TouchChange& message);
    // Drops any aim at once.
    void Reset();

private:
    // In this order; an aim has a direction from AimReady on.
    enum class State { None, Began, AimReady, Aiming, AimMax, Attack, Release, DropDown };
};
