// The pool of the first generation's bullets that need no bodies.
// Nothing that runs asks for one.
#pragma once

#include "app/model/bullet/BaseBullet.h"

namespace classic::BulletManager {

void preloadBullet();
void unloadBullet();
// Already flying, as soon as it is on the map: one without a parent wants to be added to its dynamic layer.
std::shared_ptr<BaseBullet> getBullet(const BulletRecord& record);
void recycleBullet(const std::shared_ptr<BaseBullet>& bullet);

} // namespace classic::BulletManager
