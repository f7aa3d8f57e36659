#include "app/model/player/PlayerAttack.h"

namespace classic {

PlayerAttack::~PlayerAttack() = default;
void PlayerAttack::setWeapon(int) {}
void PlayerAttack::hideWeapon() {}
Weapon* PlayerAttack::getWeapon(int) const { return {}; }
Weapon* PlayerAttack::Gun() const { return {}; }
void PlayerAttack::AddWeapon(std::shared_ptr<Weapon>) {}
void PlayerAttack::RemoveWeapon(int) {}
void PlayerAttack::prepareAttack(int) {}
void PlayerAttack::attack(float, int) {}
void PlayerAttack::throwAttack(Vec2, float, int) {}
void PlayerAttack::cancelAttack(int) {}
void PlayerAttack::cancelDance() {}
void PlayerAttack::setAttackState(int) {}
void PlayerAttack::updateRotation() {}
void PlayerAttack::setAttackRadian(float, int) {}
void PlayerAttack::setWeaponRadian(float, int) {}
void PlayerAttack::setDirRadian(float, int) {}
void PlayerAttack::AttackReady(int, float) {}
float PlayerAttack::getWeaponRadian(int) const { return {}; }
float PlayerAttack::GetWeaponRadian(int) const { return {}; }
void PlayerAttack::updateAttack(float) {}
bool PlayerAttack::isCanAttack(int) const { return {}; }
bool PlayerAttack::isAutoAim() const { return {}; }
bool PlayerAttack::isOtherAutoAim() const { return {}; }
Rect PlayerAttack::getCollisionRect() const { return {}; }
void PlayerAttack::sendGrenade(bool, const ItemData&) {}
void PlayerAttack::BulletHit(Entity&) {}
void PlayerAttack::beHited(int, float) {}

} // namespace classic
