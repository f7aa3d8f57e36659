#include "app/model/player/PlayerBars.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"

namespace classic {

HpChange HpChange::Of(const GC_CHANGE_HP& message) {
    return {.curHp = message.curHp,
            .maxHp = message.maxHp,
            .offsetHp = message.offsetHp,
            .offsetMaxHp = message.offsetMaxHp,
            .curShield = message.curShield,
            .offsetShield = message.offsetShield,
            .isCrit = message.isCrit != 0,
            .hitType = message.hitType,
            .bandageNumber = message.bandageNumber,
            .attackUserId = message.attackUserId,
            .weaponId = message.weaponId};
}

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
