// The sounds of the first generation's map, which whoever looks at it hears.
#pragma once

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/utility/Sound.h"

namespace classic {

// `name` without folder and extension, "effect_plane".
inline SoundHandle playMapSound(std::string_view name, bool loop = false) {
    return playEffect(fmt::format("music_{}/{}.wav", i18n::getLangageFolder(), name), loop);
}

} // namespace classic
