#include "app/model/player/Weapon.h"

namespace classic {

Weapon::Weapon(const ItemData& row, Player& owner) : _data(row), _owner(owner) {}
bool Weapon::IsGun() const { return {}; }
void Weapon::prepareAttack() {}
void Weapon::attack(float) {}
void Weapon::throwAttack(Vec2, float) {}
void Weapon::cancel() {}
void Weapon::endAttack() {}
void Weapon::setAttackState(int) {}
void Weapon::setMoveRadian(std::optional<float>) {}
void Weapon::setAttackRadian(std::optional<float>) {}
void Weapon::setDirRadian(float) {}
Vec2 Weapon::getMuzzlePosition() const { return {}; }
Vec2 Weapon::getWeaponPosition() const { return {}; }
void Weapon::StartReloading() {}
void Weapon::Reloading() {}
float Weapon::ReloadingTime() const { return {}; }
void Weapon::UpdatePower() {}
bool Weapon::IsFull() const { return {}; }
void Weapon::update(float) {}

} // namespace classic
