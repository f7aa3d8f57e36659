#include "app/utility/Sound.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/utility/GameInfo.h"
#include "engine/Platform.h"

void playMusic(std::string_view musicSrc, bool loop) {
    stopMusic();
    if (musicSrc.empty()) return;
    const std::string file = Audio::fileOf(musicSrc);
    GameInfo::setMusicSrc(file);
    if (GameInfo::getMusicState()) Audio::playMusic(file, loop);
}

SoundHandle playEffect(std::string_view effectSrc, bool loop, float volume) {
    return GameInfo::getSoundState() ? Audio::playEffect(effectSrc, loop, volume) : SoundHandle{};
}

std::string localSound(std::string_view name) { return fmt::format("music_{}/{}", i18n::getLangageFolder(), name); }

void playClick() { playEffect(localSound("effect_btn")); }

void stopAllEffect() {
    Audio::stopAllEffects();
    stopMusic();
}

void playMusicByFmod(std::string_view musicSrc, bool loop) {
    const std::string path(musicSrc);
    stopFmodMusic();
    GameInfo::setMusicSrc(path);
    if (GameInfo::getMusicState() && !Platform::isDesktop()) Audio::playOnSecondEngine(path, loop);
}

void playMusicEffectByFmod(std::string_view musicSrc, bool loop) {
    if (GameInfo::getSoundState() && !Platform::isDesktop()) Audio::playOnSecondEngine(musicSrc, loop);
}
