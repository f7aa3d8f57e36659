#include "app/layer/fight/info/FightInfoCounters.h"

#include "app/events/BattleEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/GameManager.h"
#include "engine/Director.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/battle/info/BattleCounter.h"

namespace classic {

FightInfoCounters::FightInfoCounters() {
    constexpr float Row = 50; // below the screen's top
    const auto at = [](float fromRight) {
        return Vec2{Director::size().width - fromRight, Director::size().height - Row};
    };
    const auto delay = addChild(std::make_shared<BattleDelayLabel>(), at(430));
    delay->Set("100ms");
    delay->SetColor({14, 177, 31});
    if (GameManager::IsDungeon()) return;
    _killBar = addChild(std::make_shared<BattleCounter>(BattleCounter::Kills), at(251));
    _aliveBar = addChild(std::make_shared<BattleCounter>(BattleCounter::Alive), at(82));
    listen<CHANGE_KILL_NUMBER>(this, [this](const CHANGE_KILL_NUMBER& event) { _killBar->Set(event.killNumber); });
    listen<CHANGE_ALIVE_NUMBER>(this, [this] { _aliveBar->Set(GameManager::getAliveNumber()); });
}

void FightInfoCounters::enterPhase(Phase phase) {
    if (_aliveBar && phase == Phase::Jump) _aliveBar->Set(GameManager::getAliveNumber());
}

} // namespace classic
