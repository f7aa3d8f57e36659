// The pool of the first generation's bullets that need no bodies.
// Nothing that runs asks for one.
#pragma once

#include "app/model/bullet/BaseBullet.h"

namespace classic::BulletManager {

void preloadBullet();
void unloadBullet();
// The bullet flies as soon as it is on the map. If it has no parent, add it to the map's dynamic layer.
std::shared_ptr<BaseBullet> getBullet(const BulletRecord& record);
void recycleBullet(const std::shared_ptr<BaseBullet>& bullet);

} // namespace classic::BulletManager
