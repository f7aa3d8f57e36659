#include "game/debug/BodyOutlines.h"

#include "engine/physics/Physics.h"
#include "game/utility/SceneRoots.h"

BodyOutlines::BodyOutlines() {
    scheduleUpdate([this](float) {
        clear();
        Physics::queryRect(G_Utility::FollowCameraRect(), {}, [this](PhysicsBody& body) {
            _Outline(body);
            return true;
        });
    });
}

void BodyOutlines::_Outline(const PhysicsBody& body) {
    const Color color = body.isStatic() ? Colors::Blue : Colors::Red;
    const auto& points = body.shape().points;
    const Affine world = body.toWorld();
    if (body.shape().radius > 0) return addCircle(world.apply(points.front()), body.shape().radius, color, 2);
    for (size_t i = 0; i < points.size(); ++i)
        addLine(world.apply(points[i]), world.apply(points[(i + 1) % points.size()]), color, 2);
}
