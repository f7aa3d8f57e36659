#include "game/battle/BattleRelinkModule.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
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
    _events += addEventListener<BattleLinkBack>(this, &BattleRelinkModule::_AskForAll);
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

// Hit points, places and other players' guns have no counts to compare.
void BattleRelinkModule::_AskForAll() {
    for (const Kind kind : {Kind::Players, Kind::Equip, Kind::EquipLv}) _SetCount(kind, NetworkManager::Outdated);
    SendCG_BATTLE_STATE(_game.SyncData());
}

void BattleRelinkModule::_OnReceiveStart(const GC_START_BATTLE& message) {
    const bool hasWaited = _game.SceneState() == BattleGameDefined::SceneTypes::Waiting;
    _game.OnStartBattle({.route = message});
    if (!hasWaited) return;
    // What the server said in the waiting area doesn't hold for the battlefield.
    _game.Items().ResetState();
    if (_tasks.empty()) return;
    for (const auto& [kind, task] : std::exchange(_tasks, {})) _SetCount(kind, NetworkManager::Outdated);
    SendCG_BATTLE_STATE(_game.SyncData());
}

void BattleRelinkModule::_OnReceivePlayers(const GC_SYN_PVP_PLAYER& message) {
    _Take(Kind::Players, message.curState, [this, message] { _game.Brawlers().SynAllPlayers(message); });
}

void BattleRelinkModule::_OnReceiveEquip(const GC_SYN_EQUIP& message) {
    _Take(Kind::Equip, message.curState, [this, message] { _game.Items().SynEquips(message.playerEquips); });
}

void BattleRelinkModule::_OnReceiveEquipLv(const GC_SYN_PLAYER_EQUIP_LV& message) {
    _Take(Kind::EquipLv, message.equipLvState,
          [this, message] { _game.Items().SynEquipLevels(message.playerEquipLvs); });
}

// A newer sync replaces one that still waits.
void BattleRelinkModule::_Take(Kind kind, int count, std::function<void()> apply) {
    constexpr std::string_view Names[] = {"同步玩家", "同步装备", "同步装备等级"};
    logInfo("[BattleRelinkModule] {} client: {}, server: {}", Names[static_cast<int>(kind)], _Count(kind), count);
    if (count == _Count(kind)) return;
    _SetCount(kind, count);
    if (_game.SceneState() == BattleGameDefined::SceneTypes::Fighting && !_isRelinking) return apply();
    _tasks[kind] = {count, std::move(apply)};
}

int BattleRelinkModule::_Count(Kind kind) const {
    switch (kind) {
        case Kind::Players:
            return _game.Brawlers().SynState();
        case Kind::Equip:
            return _game.Items().SynEquipState();
        case Kind::EquipLv:
            break;
    }
    return _game.Items().SynEquipLvState();
}

void BattleRelinkModule::_SetCount(Kind kind, int count) {
    switch (kind) {
        case Kind::Players:
            return _game.Brawlers().SetSynState(count);
        case Kind::Equip:
            return _game.Items().SetEquipsState(count);
        case Kind::EquipLv:
            return _game.Items().SetEquipsLvState(count);
    }
}

void BattleRelinkModule::_OnReceiveState(const GC_ASK_BATTLE_STATE& server) {
    if (server.sceneState != _game.SceneState()) return logInfo("[BattleRelinkModule] 等待同步 sceneState");
    const auto playersAgree = [&] { return server.playerState == _game.Brawlers().SynState(); };
    bool isOutdated = false;
    for (const Kind kind : {Kind::Players, Kind::Equip, Kind::EquipLv}) {
        const auto waiting = _tasks.find(kind);
        if (waiting == _tasks.end() || (kind != Kind::Players && !playersAgree())) continue;
        const Task task = std::move(waiting->second);
        _tasks.erase(waiting);
        if (task.count == _Count(kind)) {
            task.apply(); // may end the match, and with it what still waits
        } else {
            // This older list would undo what has happened since.
            _SetCount(kind, NetworkManager::Outdated);
            isOutdated = true;
        }
    }
    // From the digest the server sees what it has to send again.
    if (isOutdated) SendCG_BATTLE_STATE(_game.SyncData());
    if (!_isRelinking || !_tasks.empty()) return;
    if (!playersAgree()) return logInfo("[BattleRelinkModule] 等待同步 playerState");
    _isRelinking = false;
    reportOwnPosition(true);
}
