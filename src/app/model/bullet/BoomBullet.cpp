#include "app/model/bullet/BoomBullet.h"

#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"

namespace classic {

BoomBullet::BoomBullet(std::string_view animation) : _animation(animation) { setVisible(false); }

void BoomBullet::showByPoint(Vec2 point, int zorder) {
    setPosition(point);
    setZ(zorder);
    setVisible(true);
    stopAllActions();
    runAction(Actions::sequence({playRun(_animation, 0.03F), Actions::hide()}));
}

} // namespace classic
