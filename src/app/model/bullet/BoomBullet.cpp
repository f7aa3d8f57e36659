#include "app/model/bullet/BoomBullet.h"

#include "app/manager/GameManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"

namespace classic {

BoomBullet::BoomBullet(std::string_view animation) : _animation(animation) { setVisible(false); }

void BoomBullet::showByPoint(Vec2 point, int zorder) {
    const Animation* run = GameManager::getAnimationByName(_animation, 0.03F);
    if (!run) return;
    setPosition(point);
    setZ(zorder);
    setVisible(true);
    stopAllActions();
    runAction(Actions::sequence({Actions::animate(*run), Actions::hide()}));
}

} // namespace classic
