#include "app/model/player/PlayerSounds.h"

#include "app/manager/GameManager.h"
#include "app/utility/Sound.h"

namespace classic {

SoundHandle playMatchEffect(const Player& player, std::string_view name, bool loop) {
    // This call also marks where the sound comes from.
    const float volume = GameManager::getIsCanMusic(player);
    if (volume <= 0) return {};
    return playEffect(localSound(name), loop, volume);
}

} // namespace classic
