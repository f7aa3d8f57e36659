// The sound effects of a battle, as the player's switch allows.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Audio.h"
#include "engine/Geometry.h"

class BattleAudioEngine {
public:
    static bool IsSound();

    // Handles are empty when nothing plays.
    SoundHandle PlayAudioEffect(std::string_view path, bool loop = false) const;
    void StopAudio(SoundHandle handle) const { Audio::stopEffect(handle); }
    void StopAllAudio() const { Audio::stopAllEffects(); }
    // Plays only if the followed brawler is within `range` of the point.
    SoundHandle PlayNearlyAudio(std::string_view path, Vec2 point, float range) const;

    // Preloaded sounds stay until the end of the match.
    void PreloadAudioEffect(std::string_view path);
    void UncacheAll();

private:
    // Shared, because a sound may finish loading after the match.
    std::shared_ptr<std::vector<std::string>> _cache = std::make_shared<std::vector<std::string>>();
};
