#include "game/prefab/map/dynamic/MapDoorPrefab.h"

#include <fmt/ranges.h>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/dungeon/GameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"

namespace {
constexpr float RepeatInterval = 3;
constexpr int MonstersLeft = 1;
} // namespace

std::shared_ptr<MapDoorPrefab> MapDoorPrefab::Create(const MapTrigger& entry) {
    return std::make_shared<MapDoorPrefab>(entry);
}

MapDoorPrefab::MapDoorPrefab(const MapTrigger& entry) : RoomDoor(entry) {
    setName("exitDoor");
    listen<GC_NEXT_LEVEL>(this, &MapDoorPrefab::_OnReceiveNextLevel);
    listen<GC_SYN_BATTLE_ROOM>(this, &MapDoorPrefab::_OnReceiveSynRoom);
}

void MapDoorPrefab::SetData(MapTrigger entry) {
    _data = std::move(entry);
    setPosition(_data.rect.origin());
}

void MapDoorPrefab::AddPortalEffect() {
    if (_red) {
        AddLoop("game_portal_eff_b%d.png", 0, 19, 0.04f);
        return;
    }
    AddLoop("game_portal_eff_%d.png", 1, 10, 0.08f)->setBlend(Blend::Additive);
    const auto ring = _center->addChild(Sprite::create("#game_portal_eff_0.png"));
    ring->setBlend(Blend::Additive);
    ring->runAction(Actions::forever(Actions::rotateBy(0.4f, -180)));
}

void MapDoorPrefab::Ask(GameModule&) {
    const auto send = [] {
        if (const GameModule* game = RunningGame()) SendCG_NEXT_LEVEL({.levelId = game->Level()});
    };
    send();
    _repeat = every(RepeatInterval, [this, send] {
        send();
        if (HoldsHero()) EventManager::dispatchEvent(GameWaitAtDoor{});
    });
}

bool MapDoorPrefab::HoldsHero() const {
    constexpr float Reach = 40; // the body touches the door before its middle is in it
    const Entity* hero = EntityManager::GetBrawlerEntity();
    const auto* point = hero ? hero->Get<component::Point>() : nullptr;
    return point && std::any_of(_data.bodys.begin(), _data.bodys.end(),
                                [&](const Rect& area) { return area.grown(Reach).contains(point->Get()); });
}

void MapDoorPrefab::_OnReceiveNextLevel(const GC_NEXT_LEVEL& answer) {
    GameModule* game = RunningGame();
    if (!game || _levelLeft) return;
    logInfo("[MapDoorPrefab] errorCode: {}, mapId: {}, levelId: {}, group: {}, maxGroup: {}, monsters: {}",
            answer.errorCode, answer.mapId, answer.levelId, answer.group, answer.maxGroup, answer.monsters);
    if (answer.errorCode == MonstersLeft) {
        // The next player who steps in asks again.
        stopAction(_repeat);
        _asked = false;
        return;
    }
    // A late answer to an earlier door is ignored: the room would load again, but the server doesn't send its monsters
    // again.
    if (answer.levelId <= game->Level()) return;
    LeaveLevel(*game);
    Popup::PopAll();
    ViewRoute::current().GoTo("GameNextLoadView", answer);
}

void MapDoorPrefab::_OnReceiveSynRoom(const GC_SYN_BATTLE_ROOM& sync) {
    GameModule* game = RunningGame();
    if (!game || _levelLeft || sync.levelId == game->Level()) return;
    LeaveLevel(*game);
    ViewRoute::current().GoTo("GameNextLoadView", sync);
}

void MapDoorPrefab::LeaveLevel(GameModule& game) {
    _levelLeft = true;
    _asked = true;
    stopAction(_repeat);
    game.OnExitLevel();
    controller::post(controller::Enable{.enable = false});
}
