// What the roster takes in while the match loads: records and counters, but no prefabs.
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/BattleBrawlerManager.h"

void BattleBrawlerManager::OnLoadSynPlayers(const GC_SYN_PVP_PLAYER& message) {
    if (message.curState == _synState) return;
    _synState = message.curState;
    _dataMap.clear();
    for (const record::PvpPlayerCombatInfo& entry : message.playerInfos) {
        const Player info = _Listed(message, entry.playerCombatInfo);
        _dataMap[info.userId] = info;
    }
}

void BattleBrawlerManager::OnLoadJump(const GC_PVP_PLAYER_JUMP& message) {
    const record::PlayerCombatInfo& info = message.player.playerCombatInfo;
    _dataMap[info.userId] = info;
    _SynStateChange();
}

void BattleBrawlerManager::OnLoadMove(const GC_MOVE_POSITION& message) {
    Player* player = GetData(message.userId);
    if (!player) return;
    player->x = message.x;
    player->y = message.y;
}

void BattleBrawlerManager::OnLoadChangeHp(const GC_CHANGE_HP& message) {
    Player* player = GetData(message.userId);
    if (!player) return;
    player->hp = message.curHp;
    player->stay = message.curStay;
}

void BattleBrawlerManager::OnLoadStartBattle() {
    for (auto& [userId, player] : _dataMap) player.isAboard = true;
}

void BattleBrawlerManager::OnLoadSynBuff(const GC_SYN_NEW_PVP_BATTLE_BUFF& message) {
    _synBuffState = message.buffState;
    _loadBuffs.clear();
    for (const record::GCSynNewPvpBattleBuffData& entry : message.BuffArr) {
        _loadBuffs[entry.userId] = _ConverBuffs(entry.buffs);
    }
}

void BattleBrawlerManager::OnLoadAddBuff(const GC_CREATE_BUFF& message) {
    ChangeSynBuffState();
    _KeepBuff(_loadBuffs[message.userId], message);
}

void BattleBrawlerManager::OnLoadRemoveBuff(const GC_REMOVE_BUFF& message) {
    ChangeSynBuffState();
    _DropBuff(_loadBuffs[message.userId], message);
}
