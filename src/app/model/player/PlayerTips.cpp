#include "app/model/player/PlayerTips.h"

namespace classic {

void PlayerTips::addNoticeTip(const LocalText&, Color) {}
void PlayerTips::ShowReloadingTips() {}
void PlayerTips::addHealTip(int) {}
void PlayerTips::addDamageNumber(const HpChange&) {}
void PlayerTips::addDamageRecord(const HpChange&) {}
void PlayerTips::addJokeMessage(const std::string&) {}
void PlayerTips::addRewardGold(int) {}
void PlayerTips::buffTip(const LocalText&) {}
void PlayerTips::AddKillNumber() {}
void PlayerTips::SetKillNumber(int) {}
void PlayerTips::addAttackedPlayer(int64_t) {}
bool PlayerTips::getIsAttackedPlayer(int64_t) const { return {}; }
void PlayerTips::updateAttackedPlayer() {}

} // namespace classic
