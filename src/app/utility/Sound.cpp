#include "app/utility/Sound.h"

#include <fmt/format.h>

#include <map>

#include "app/i18n/i18n.h"
#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "engine/Platform.h"

namespace {
struct Begun {
    double at = 0;
    float volume = 0;
    SoundHandle handle;
};

struct Effects {
    std::map<std::string, Begun, std::less<>> begun;
};

constexpr double Together = 0.03; // seconds within which two equal effects count as one
} // namespace

void playMusic(std::string_view musicSrc, bool loop) {
    if (musicSrc.empty()) return stopMusic();
    const std::string file = Audio::fileOf(musicSrc);
    GameInfo::setMusicSrc(file);
    if (loop && Audio::currentMusic() == file) return;
    stopMusic();
    if (GameInfo::getMusicState()) Audio::playMusic(file, loop);
}

SoundHandle playEffect(std::string_view effectSrc, bool loop, float volume) {
    if (!GameInfo::getSoundState()) return {};
    if (loop) return Audio::playEffect(effectSrc, loop, volume);
    Begun& last = Modules::get<Effects>().begun[Audio::fileOf(effectSrc)];
    if (last.handle && Clock::now() - last.at < Together && volume <= last.volume) return last.handle;
    last = {Clock::now(), volume, Audio::playEffect(effectSrc, loop, volume)};
    return last.handle;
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
