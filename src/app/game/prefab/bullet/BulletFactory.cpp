#include "app/game/prefab/bullet/BulletFactory.h"

namespace classic::BulletFactory {

void CleanPlist() {}

} // namespace classic::BulletFactory
