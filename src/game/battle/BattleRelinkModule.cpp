#include "game/battle/BattleRelinkModule.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

namespace {

void reportOwnPosition(bool isOn) {
    const Entity* own = EntityManager::GetBrawlerEntity();
    auto* sendC = own ? own->Get<component::SendPosition>() : nullptr;
    if (!sendC) return;
    if (isOn) {
        sendC->Enable();
    } else {
        sendC->Disable();
    }
}

} // namespace

void BattleRelinkModule::OnEnter() {
    using EventManager::addEventListener;
    _events += addEventListener<BattleUdpLineState>(this, &BattleRelinkModule::_OnLineState);
    _events += addEventListener<GC_ASK_BATTLE_STATE>(this, &BattleRelinkModule::_OnReceiveState);
    _events += addEventListener<GC_START_BATTLE>(this, &BattleRelinkModule::_OnReceiveStart);
    _events += addEventListener<GC_SYN_PVP_PLAYER>(this, &BattleRelinkModule::_OnReceivePlayers);
    _events += addEventListener<GC_SYN_EQUIP>(this, &BattleRelinkModule::_OnReceiveEquip);
    _events += addEventListener<GC_SYN_PLAYER_EQUIP_LV>(this, &BattleRelinkModule::_OnReceiveEquipLv);
}

void BattleRelinkModule::OnExit() {
    _events.clear();
    _tasks.clear();
    _isRelinking = false;
}

// One answer may come a moment too early, so the server is asked until everything has been applied.
void BattleRelinkModule::OnUpdate() {
    if ((_tasks.empty() && !_isRelinking) || ++_askFrames < AskFrames) return;
    _askFrames = 0;
    SendCG_ASK_BATTLE_STATE();
}

void BattleRelinkModule::_OnLineState(const BattleUdpLineState& event) {
    if (!event.isOffLine) return;
    _isRelinking = true;
    reportOwnPosition(false);
}

void BattleRelinkModule::_OnReceiveStart(const GC_START_BATTLE& message) {
    if (_game.SceneState() == BattleGameDefined::SceneTypes::Waiting) _game.OnStartBattle({.route = message});
}

void BattleRelinkModule::_OnReceivePlayers(const GC_SYN_PVP_PLAYER& message) {
    BattleBrawlerManager& roster = _game.Brawlers();
    logInfo("[BattleRelinkModule] 同步玩家 client: {}, server: {}", roster.SynState(), message.curState);
    if (message.curState == roster.SynState()) return;
    roster.SetSynState(message.curState);
    _Queue(Kind::Players, [&roster, message] { roster.SynAllPlayers(message); });
}

void BattleRelinkModule::_OnReceiveEquip(const GC_SYN_EQUIP& message) {
    BattleItemModule& items = _game.Items();
    logInfo("[BattleRelinkModule] 同步装备 client: {}, server: {}", items.SynEquipState(), message.curState);
    if (message.curState == items.SynEquipState()) return;
    items.SetEquipsState(message.curState);
    _Queue(Kind::Equip, [&items, message] { items.SynEquips(message.playerEquips); });
}

void BattleRelinkModule::_OnReceiveEquipLv(const GC_SYN_PLAYER_EQUIP_LV& message) {
    BattleItemModule& items = _game.Items();
    logInfo("[BattleRelinkModule] 同步装备等级 client: {}, server: {}", items.SynEquipLvState(), message.equipLvState);
    if (message.equipLvState == items.SynEquipLvState()) return;
    items.SetEquipsLvState(message.equipLvState);
    _Queue(Kind::EquipLv, [&items, message] { items.SynEquipLevels(message.playerEquipLvs); });
}

// A newer sync takes the place of one that still waits, and keeps what that has waited for.
void BattleRelinkModule::_Queue(Kind kind, std::function<void()> apply) { _tasks[kind].apply = std::move(apply); }

void BattleRelinkModule::_OnReceiveState(const GC_ASK_BATTLE_STATE& server) {
    const bool sceneAgrees = server.sceneState == _game.SceneState();
    const bool playersAgree = server.playerState == _game.Brawlers().SynState();
    for (const Kind kind : {Kind::Players, Kind::Equip, Kind::EquipLv}) {
        const auto entry = _tasks.find(kind);
        if (entry == _tasks.end()) continue;
        Task& task = entry->second;
        task.sceneAgreed |= sceneAgrees;
        task.playersAgreed |= playersAgree || kind == Kind::Players;
        if (!task.sceneAgreed || !task.playersAgreed) continue;
        const auto apply = std::move(task.apply);
        _tasks.erase(entry);
        apply(); // may end the match, and with it what still waits
    }
    if (!_isRelinking || !_tasks.empty()) return;
    if (!sceneAgrees || !playersAgree)
        return logInfo("[BattleRelinkModule] 等待同步 {}", sceneAgrees ? "playerState" : "sceneState");
    _isRelinking = false;
    reportOwnPosition(true);
}
