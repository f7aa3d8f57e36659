#include "game/prefab/map/exp/MapAllExp.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/Log.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/growup/BrawlerGrowUpModule.h"

namespace {
constexpr float RequestInterval = 2;
constexpr float PickUpDelay = 0.5f;
} // namespace

void MapAllExp::Start() {
    CleanAllExpBall();
    // A resync may have changed the level in the middle of a pick-up.
    _state = States::None;
    _asking = false;
    Stop();
    _events += EventManager::addEventListener<GC_PVE_BATTLE_BUFF>(this, &MapAllExp::_OnReceiveBuffList);
    _events += EventManager::addEventListener<GameExpDropOut>(this, &MapAllExp::_OnExpDropOut);
}

void MapAllExp::CleanAllExpBall() {
    for (DropGroup& group : _groups) group.Clean();
    _groups.clear();
}

void MapAllExp::PickUp() {
    logInfo("[MapAllExp] 开始拾取经验 step3-1: 拉取经验 3选一");
    _asking = true;
    _sinceRequest = RequestInterval;
}

void MapAllExp::OnUpdate(float dt) {
    for (DropGroup& group : _groups) group.OnUpdate(dt);
    if (_asking) Ask(dt);
    if (_state == States::Read && (_delay -= dt) <= 0) StartFlights();
    if (_state == States::Runing) CheckFinish();
}

void MapAllExp::_OnExpDropOut(const GameExpDropOut& drop) {
    _groups.emplace_back(drop.point, drop.count);
    if (_state != States::Runing) return;
    logInfo("[MapAllExp] 已经开始拾取了");
    _groups.back().PickUp();
}

void MapAllExp::Ask(float dt) {
    if ((_sinceRequest += dt) <= RequestInterval) return;
    _sinceRequest = 0;
    logInfo("[MapAllExp] 拉取成长列表");
    SendCG_PVE_BATTLE_BUFF();
}

void MapAllExp::_OnReceiveBuffList(const GC_PVE_BATTLE_BUFF& list) {
    GameModule* game = GameModule::Current();
    // Later answers to repeated requests are ignored.
    if (!game || !_asking) return;
    if (list.levelId != game->Level()) {
        logInfo("[MapAllExp] 成长选择列表(已丢弃) G_Lv: {}, C_Lv: {}", list.levelId, game->Level());
        return;
    }
    logInfo("[MapAllExp] 成长选择列表 curState: {}, 等级: {}, 经验: {}", list.curState, list.choiseLv, list.choiseExp);
    _asking = false;
    _exp = list.choiseExp;
    game->GrowUp().LoadGrowUpToCache(list);
    _state = States::Read;
    _delay = PickUpDelay;
}

void MapAllExp::StartFlights() {
    logInfo("[MapAllExp] 开始拾取经验动作 step3-2");
    _state = States::Runing;
    for (DropGroup& group : _groups) group.PickUp();
}

void MapAllExp::CheckFinish() {
    std::erase_if(_groups, std::mem_fn(&DropGroup::IsDone));
    if (!_groups.empty()) return;
    _state = States::None;
    logInfo("[MapAllExp] 经验拾取结束 当前经验值: {}", _exp);
    if (GameModule* game = GameModule::Current()) game->Flow(G_GameDefined::CleanTaskTypes::PickUpExp, _exp);
}
