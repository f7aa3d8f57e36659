// A camera node that is driven through its entity's point, in scaled map units.
// Nothing that runs uses it: `MoveSystem` moves the camera.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Movement.h"

class FollowCamera : public BasePrefab {
public:
    static std::shared_ptr<FollowCamera> Create() { return std::make_shared<FollowCamera>(); }
    FollowCamera();

    // The node follows at the next update.
    void Point(float x, float y) { _pointC->Set({x, y}); }
    void OnUpdate(float tick, float dt) override;

private:
    Ref<component::Point> _pointC;
};
