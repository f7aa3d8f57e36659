#include "game/battle/BattleRelinkModule.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "game/GameData.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"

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

// Null for who isn't shown.
component::EquipItems* equipItemsOf(const BattleBrawlerPrefab* brawler) {
    return brawler ? brawler->GetComponent<component::EquipItems>() : nullptr;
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
    _Queue(Kind::Equip, [this, message] { _ApplyEquip(message); });
}

void BattleRelinkModule::_OnReceiveEquipLv(const GC_SYN_PLAYER_EQUIP_LV& message) {
    BattleItemModule& items = _game.Items();
    logInfo("[BattleRelinkModule] 同步装备等级 client: {}, server: {}", items.SynEquipLvState(), message.equipLvState);
    if (message.equipLvState == items.SynEquipLvState()) return;
    items.SetEquipsLvState(message.equipLvState);
    _Queue(Kind::EquipLv, [this, message] { _ApplyEquipLv(message); });
}

// A newer sync takes the place of one that still waits, and keeps what that has waited for.
void BattleRelinkModule::_Queue(Kind kind, std::function<void()> apply) { _tasks[kind].apply = std::move(apply); }

void BattleRelinkModule::_OnReceiveState(const GC_ASK_BATTLE_STATE& server) {
    const bool sceneAgrees = server.sceneState == _game.SceneState();
    const bool playersAgree = server.playerState == _game.Brawlers().SynState();
    for (auto entry = _tasks.begin(); entry != _tasks.end();) {
        Task& task = entry->second;
        task.sceneAgreed |= sceneAgrees;
        task.playersAgreed |= playersAgree || entry->first == Kind::Players;
        if (!task.sceneAgreed || !task.playersAgreed) {
            ++entry;
            continue;
        }
        const auto apply = std::move(task.apply);
        entry = _tasks.erase(entry);
        apply();
    }
    if (!_isRelinking || !_tasks.empty()) return;
    if (!sceneAgrees || !playersAgree)
        return logInfo("[BattleRelinkModule] 等待同步 {}", sceneAgrees ? "playerState" : "sceneState");
    _isRelinking = false;
    reportOwnPosition(true);
}

void BattleRelinkModule::_ApplyEquip(const GC_SYN_EQUIP& message) {
    _game.Props().Clean();
    for (const auto& [userId, items] : message.playerEquips) {
        if (auto* data = _game.Brawlers().GetData(userId)) data->items = items;
        BattleBrawlerPrefab* brawler = _game.Brawlers().Get(userId);
        auto* itemsC = equipItemsOf(brawler);
        if (!itemsC) continue;
        const bool isFollowed = brawler->GetComponent<component::FollowTarget>() != nullptr;
        for (const record::MapItem& item : items) {
            const MapItemData* source = G_Utility::GetMapItems(item.id);
            if (!source) continue;
            const PickupNotice notice = _game.Items().EquipItem(*brawler, item, *source, *itemsC);
            if (isFollowed) _game.Items().NotificationPickup(notice);
        }
    }
}

void BattleRelinkModule::_ApplyEquipLv(const GC_SYN_PLAYER_EQUIP_LV& message) {
    for (const auto& [userId, equipLv] : message.playerEquipLvs) {
        if (auto* itemsC = equipItemsOf(_game.Brawlers().Get(userId))) itemsC->OnUpdateLv(equipLv);
    }
}
