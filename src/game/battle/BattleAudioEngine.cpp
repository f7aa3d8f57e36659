#include "game/battle/BattleAudioEngine.h"

#include "app/utility/GameInfo.h"
#include "app/utility/Sound.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

bool BattleAudioEngine::IsSound() { return GameInfo::getSoundState(); }

SoundHandle BattleAudioEngine::PlayAudioEffect(std::string_view path, bool loop) const {
    return playEffect(path, loop);
}

SoundHandle BattleAudioEngine::PlayNearlyAudio(std::string_view path, Vec2 point, float range) const {
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    const auto* earC = followC ? followC->Entity()->Get<component::Point>() : nullptr;
    if (!earC || earC->Get().distanceTo(point) > range) return {};
    return PlayAudioEffect(path);
}

void BattleAudioEngine::PreloadAudioEffect(std::string_view path) {
    Audio::preload(path, [cache = _cache, file = Audio::fileOf(path)](bool loaded) {
        if (loaded) cache->push_back(file);
    });
}

void BattleAudioEngine::UncacheAll() {
    for (const std::string& file : *_cache) Audio::unload(file);
    _cache->clear();
}
