#include "app/model/player/PlayerGear.h"

namespace classic {

void PlayerGear::equipItem(const record::MapItem&, bool, bool) {}
int PlayerGear::getItemsTotalLevel() const { return {}; }
const GearItem* PlayerGear::FistGrenade() const { return {}; }
const GearItem* PlayerGear::SecondGrenade() const { return {}; }
void PlayerGear::setFistGrenadeById(int) {}
void PlayerGear::setSecondGrenadeById(int) {}
void PlayerGear::setGrenadeNumber(int, int, int) {}
void PlayerGear::updateCD(float) {}
bool PlayerGear::setGrenadeAim(Vec2, float, bool, const GearItem&) { return {}; }
void PlayerGear::ClearGrenadeAim() {}
void PlayerGear::setAttackCircle(bool, float, bool) {}
void PlayerGear::addSkillBuff() {}
void PlayerGear::addWeaponBuff(const Weapon&) {}
void PlayerGear::removeWeaponBuff(const Weapon&) {}
void PlayerGear::AddAllBuffs() {}
void PlayerGear::equipWeapon(GearItem, bool) {}
void PlayerGear::equipProp(const GearItem&) {}
void PlayerGear::equipGrenade(const GearItem&) {}
void PlayerGear::addEquipSign(int) {}

} // namespace classic
