#include "app/model/player/PlayerMovement.h"

namespace classic {

void PlayerMovement::setMoveState(int) {}
void PlayerMovement::setMoveRadian(float) {}
void PlayerMovement::updatePosition(float) {}
void PlayerMovement::addTargetPosition(Vec2) {}
void PlayerMovement::SetPoint(Vec2) {}
void PlayerMovement::Place(Vec2) {}
void PlayerMovement::flash() {}
void PlayerMovement::flashTo(Vec2) {}
void PlayerMovement::updateMode() {}
void PlayerMovement::updateStepSound() {}
void PlayerMovement::updateScale(float) {}
void PlayerMovement::downToGround(const GC_PLAYER_FALLING_DOWN&) {}
void PlayerMovement::addCloud() {}
void PlayerMovement::selfMove(float) {}
void PlayerMovement::otherMove(float) {}

} // namespace classic
