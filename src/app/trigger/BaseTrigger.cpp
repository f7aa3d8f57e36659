#include "app/trigger/BaseTrigger.h"

#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"

namespace classic {

bool BaseTrigger::addSkipPlayer(const Player& player) {
    constexpr float Interval = 2;
    return _skipPlayers.emplace(player.data.userId, Interval).second;
}

void BaseTrigger::updateIntervalTime(float dt) {
    for (auto& [user, left] : _skipPlayers) left -= dt;
    std::erase_if(_skipPlayers, [](const auto& skipped) { return skipped.second <= 0; });
}

void BaseTrigger::playOnce(Sprite& effect, std::string_view name, float interval, std::function<void()> done) {
    const Animation* frames = GameManager::getAnimationByName(name, interval);
    if (!frames) return;
    effect.stopAllActions();
    effect.runAction(Actions::sequence({Actions::animate(*frames), Actions::call(std::move(done))}));
}

void BaseTrigger::playForever(Sprite& effect, std::string_view name, float interval) {
    if (const Animation* frames = GameManager::getAnimationByName(name, interval)) {
        effect.runAction(Actions::forever(Actions::animate(*frames)));
    }
}

} // namespace classic
