#include "app/game/GameWorld.h"

namespace classic {

void GameWorld::OnUpdate(float) {}

} // namespace classic
