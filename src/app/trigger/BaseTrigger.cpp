#include "app/trigger/BaseTrigger.h"

#include "app/model/player/Player.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"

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
    effect.stopAllActions();
    effect.runAction(Actions::sequence({playRun(name, interval), Actions::call(std::move(done))}));
}

} // namespace classic
