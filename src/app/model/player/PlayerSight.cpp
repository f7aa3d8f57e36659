#include "app/model/player/PlayerSight.h"

#include "engine/Node.h"

namespace classic {

void PlayerSight::setBeObserving() {}
void PlayerSight::setNotBeObserving() {}
bool PlayerSight::isBeObserving() const { return {}; }
void PlayerSight::SelfMoveInGrass() {}
void PlayerSight::SelfMoveOutGrass() {}
void PlayerSight::OtherMoveInGrass() {}
void PlayerSight::OtherMoveOutGrass() {}
void PlayerSight::InMyArea() {}
void PlayerSight::OutMyArea() {}
void PlayerSight::OtherInjuredShow() {}
void PlayerSight::StopOtherInjuredShow() {}
void PlayerSight::addSoundSource(const Player&) {}
void PlayerSight::removeSoundSource(int64_t userId) {
    const auto found = _soundSources.find(userId);
    if (found == _soundSources.end()) return;
    if (found->second) found->second->removeFromParent();
    _soundSources.erase(found);
}
void PlayerSight::updateSoundSource() {}
void PlayerSight::clearSoundSources() {}
bool PlayerSight::isHasPlayerInMyScreen() const { return {}; }
void PlayerSight::updateIsInHouse() {}
void PlayerSight::updateOpacity() {}
void PlayerSight::updateVisible(const Player*) {}

} // namespace classic
