#include "app/layer/spectate/SpectateSportInfo.h"

#include "app/events/BattleEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "game/ui/battle/info/BattleCounter.h"

namespace classic {

SpectateSportInfo::SpectateSportInfo() {
    const auto kills = addChild(std::make_shared<BattleCounter>(BattleCounter::Kills), Vec2{-314, 0});
    if (const Player* followed = GameManager::getDisplayPlayer()) kills->Set(followed->data.killNum);
    _alive = addChild(std::make_shared<BattleCounter>(BattleCounter::Alive), Vec2{-95, 0});
    _alive->Set(GameManager::getAliveNumber());
    listen<CHANGE_KILL_NUMBER>(
        this, [kills = kills.get()](const CHANGE_KILL_NUMBER& event) { kills->Set(event.killNumber); });
    listen<CHANGE_ALIVE_NUMBER>(this, [this] { _alive->Set(GameManager::getAliveNumber()); });
}

int SpectateSportInfo::LeftNumber() const { return _alive->Get(); }

} // namespace classic
