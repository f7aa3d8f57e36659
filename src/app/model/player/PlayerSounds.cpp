#include "app/model/player/PlayerSounds.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/utility/Sound.h"

namespace classic {

SoundHandle playMatchEffect(const Player& player, std::string_view name, bool loop) {
    // Asking also marks where the sound comes from.
    const float volume = GameManager::getIsCanMusic(player);
    if (volume <= 0) return {};
    return playEffect(fmt::format("music_{}/{}.wav", i18n::getLangageFolder(), name), loop, volume);
}

} // namespace classic
