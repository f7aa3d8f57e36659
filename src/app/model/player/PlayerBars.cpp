#include "app/model/player/PlayerBars.h"

namespace classic {

PlayerBars::PlayerBars(Player& player) : _player(player) {}
void PlayerBars::setHp(const HpChange&) {}
float PlayerBars::getHpPercentage() const { return {}; }
float PlayerBars::getShieldPercentage() const { return {}; }
void PlayerBars::refreshHpLine() {}
void PlayerBars::updateHpAndNameColor() {}
void PlayerBars::setLevel(int) {}
void PlayerBars::setVisible(bool) {}
void PlayerBars::setOpacity(int) {}
void PlayerBars::UpdateClipScale(const Weapon&) {}
void PlayerBars::SetClip(float, bool) {}
void PlayerBars::Reloading(float) {}
void PlayerBars::NoPowerShake() {}
void PlayerBars::GuideClip() {}

} // namespace classic
