// Music and effects as the player's switches allow. Whatever extension a path has, its ".ogg" is played.
#pragma once

#include <string>
#include <string_view>

#include "engine/Audio.h"

// Replaces the music, unless it is this very loop; "" only stops it. The path is kept for when music is switched on
// again.
void playMusic(std::string_view musicSrc, bool loop = false);
inline void stopMusic() { Audio::stopMusic(); }

// The path of a sound that has a version for each language: `playEffect(localSound("effect_noPower"))`.
std::string localSound(std::string_view name);
// Every control does this when it is tapped (`Control::answerTap`); call it for other nodes that answer taps.
void playClick();

// Returns an empty handle while sound is switched off. The same effect started again at the same moment, as when forty
// coins land, isn't played twice: the call returns the first one's handle.
SoundHandle playEffect(std::string_view effectSrc, bool loop = false, float volume = 1);
inline void stopEffect(SoundHandle effectSoundId) { Audio::stopEffect(effectSoundId); }
// Every sound, the music too.
void stopAllEffect();

// The second audio engine, which only phones have.
void playMusicByFmod(std::string_view musicSrc, bool loop = false);
void playMusicEffectByFmod(std::string_view musicSrc, bool loop = false);
inline void stopFmodMusic() { Audio::stopSecondEngine(); }
