#include "app/model/player/PlayerEffects.h"

namespace classic {

void PlayerEffects::addBuffEffect(const BuffRecord&) {}
void PlayerEffects::removeBuffEffect(const BuffRecord&) {}
bool PlayerEffects::hasBuff(int) const { return {}; }
std::vector<int> PlayerEffects::getBuffIds() const { return {}; }
void PlayerEffects::clear() {}
void PlayerEffects::AddGodBuff(int64_t) {}
void PlayerEffects::RemoveGodBuff() {}
void PlayerEffects::updateGod() {}
void PlayerEffects::AddHardBuff() {}
void PlayerEffects::RemoveHardBuff() {}
void PlayerEffects::playAddGold(int) {}
void PlayerEffects::playDance(std::string_view) {}
void PlayerEffects::setMineWarnState(int) {}
void PlayerEffects::setMineWarnNumber(bool) {}

} // namespace classic
