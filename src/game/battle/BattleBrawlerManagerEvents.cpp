// What the roster does with the server's messages, and with the events of the local player's gun, while a match runs.
#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/prefab/brawler/AttackStates.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/tables/Numbers.h"

namespace {

component::StateSender& statesOf(const BattleBrawlerPrefab& prefab) {
    return *prefab.GetComponent<component::StateSender>();
}

void takeInHand(GunManager& gunsC, int gunId) {
    if (gunsC.IsHave(gunId)) {
        gunsC.ChangeWeapon(gunId);
    } else {
        gunsC.Pickup(gunId);
    }
}

// Does nothing for a player who can't aim, such as one under the parachute. Without a target, `rad` is the aim.
void attack(const BattleBrawlerPrefab& prefab, int gunId, std::optional<float> rad, std::optional<Vec2> target) {
    auto* aimC = prefab.GetComponent<component::AutoAim>();
    auto* gunsC = prefab.GetComponent<GunManager>();
    if (!aimC || !gunsC) return;
    aimC->rad = rad;
    aimC->recTarget = target;
    takeInHand(*gunsC, gunId);
    statesOf(prefab).Push(AllStateIndex::Attack, true);
}

void walkTo(const BattleBrawlerPrefab& prefab, Vec2 target) {
    auto* lineC = prefab.GetComponent<component::MoveToLine>();
    const Vec2 position = prefab.Point().Get();
    if (!lineC || (std::floor(position.x) == std::floor(target.x) && std::floor(position.y) == std::floor(target.y))) {
        return;
    }
    if (statesOf(prefab).HasState(AllStateIndex::FadeOut)) {
        return prefab.GetComponent<BattleFlashC>()->UpdateEnd(target.x, target.y);
    }
    if (lineC->delayCount > 0) {
        lineC->delayCount = 0;
        if (!lineC->array.empty()) lineC->array.erase(lineC->array.begin());
    }
    if (!lineC->Append(position, target)) return;
    auto& moveC = *prefab.GetComponent<component::Move>();
    // A player held by a trap still has to be shown where he was caught.
    moveC.speed = moveC.maxSpeed > 0 ? moveC.maxSpeed + moveC.buffSpeed : moveC.baseSpeed;
}

} // namespace

void BattleBrawlerManager::_Listen() {
    using EventManager::addEventListener;
    _events += addEventListener<GC_ADD_PVP_ROLE>(this, &BattleBrawlerManager::_OnReceiveAddPlayer);
    _events += addEventListener<GC_PLAYER_LEAVE>(this, &BattleBrawlerManager::_OnReceiveLeavePlayer);
    _events += addEventListener<GC_PVP_SUPPORT_PARTNER>(this, &BattleBrawlerManager::_OnReceiveSalvage);
    _events += addEventListener<GC_KILL_PLAYER>(this, &BattleBrawlerManager::_OnReceiveKill);
    _events += addEventListener<GC_PVP_PLAYER_JUMP>(this, &BattleBrawlerManager::_OnReceivePlayerJump);
    _events += addEventListener<GC_PLAYER_FALLING_DOWN>(this, &BattleBrawlerManager::_OnReceivePlayerDown);
    _events += addEventListener<GC_MOVE_POSITION>(this, &BattleBrawlerManager::_OnReceiveMovePosition);
    _events += addEventListener<GC_PLAYER_SHOOT>(this, &BattleBrawlerManager::_OnReceiveShoot);
    _events += addEventListener<GC_ATTACK_STATE>(this, &BattleBrawlerManager::_OnReceiveAttack);
    _events += addEventListener<GC_CHANGE_HP>(this, &BattleBrawlerManager::_OnReceiveChangeHp);
    _events += addEventListener<GC_FLASH>(this, &BattleBrawlerManager::_OnReceiveFlash);
    _events += addEventListener<GC_PVP_RESPAWN>(this, &BattleBrawlerManager::_OnReceiveRespawn);
    _events += addEventListener<GC_CHANGE_GUN_BULLUTE>(this, &BattleBrawlerManager::_OnReceiveOtherReloading);
    _events += addEventListener<GC_CREATE_GRENADE_ZONE>(this, &BattleBrawlerManager::_OnReceiveThrowProp);
    _events += addEventListener<GC_CREATE_BUFF>(this, &BattleBrawlerManager::_OnReceiveAddBuff);
    _events += addEventListener<GC_REMOVE_BUFF>(this, &BattleBrawlerManager::_OnReceiveRemoveBuff);
    _events += addEventListener<GC_SYN_NEW_PVP_BATTLE_BUFF>(this, &BattleBrawlerManager::_OnReceiveSynBuff);
    _events += addEventListener<LoadBulletClip>(this, &BattleBrawlerManager::_OnReceiveSelfReloading);
    _events += addEventListener<LoadBulletClipFinish>(this, &BattleBrawlerManager::_OnReceiveSelfReloadFinish);
}

void BattleBrawlerManager::_OnReceiveAddPlayer(const GC_ADD_PVP_ROLE& message) {
    for (const record::PvpPlayerCombatInfo& entry : message.playerInfos) {
        _AddPlayer(entry.playerCombatInfo);
        _DispatchLeftEvent();
        _SynStateChange();
    }
}

void BattleBrawlerManager::_OnReceiveLeavePlayer(const GC_PLAYER_LEAVE& message) {
    _OnLeave(message.userId);
    _DispatchLeftEvent();
    _SynStateChange();
}

void BattleBrawlerManager::_OnReceivePlayerJump(const GC_PVP_PLAYER_JUMP& message) {
    const Player info(message.player.playerCombatInfo);
    if (!info.IsInAir() || Get(info.userId)) return;
    _AddPlayer(info);
    _DispatchLeftEvent();
    _SynStateChange();
}

void BattleBrawlerManager::_OnReceivePlayerDown(const GC_PLAYER_FALLING_DOWN& message) {
    const Player* known = GetData(message.userId);
    if (!known) return;
    // The server may report a landing twice.
    if (!known->IsInAir() && (Get(message.userId) || known->IsDead())) return;
    Player landed = *known;
    landed.x = message.x;
    landed.y = message.y;
    landed.speed = static_cast<float>(message.speed);
    landed.height = 0;
    landed.isAboard = false;
    _Replace(landed);
    _DispatchLeftEvent();
    _SynStateChange();
    if (message.userId == UserInfo::getUserId()) SendCG_BATTLE_STATE(_game.SyncData());
}

void BattleBrawlerManager::_OnReceiveMovePosition(const GC_MOVE_POSITION& message) {
    const int64_t order = message.orderId == 0 ? _moveOrder + 1 : message.orderId;
    if (_moveOrder > order) return;
    _moveOrder = order;
    Player* player = GetData(message.userId);
    if (!player) return;
    if (const BattleBrawlerPrefab* prefab = Get(message.userId)) return walkTo(*prefab, {message.x, message.y});
    player->x = message.x;
    player->y = message.y;
}

void BattleBrawlerManager::_OnReceiveShoot(const GC_PLAYER_SHOOT& message) {
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (!prefab) return;
    if (message.radian == 0) {
        attack(*prefab, message.id, std::nullopt, Vec2{message.x, message.y});
    } else {
        attack(*prefab, message.id, message.radian, std::nullopt);
    }
}

void BattleBrawlerManager::_OnReceiveAttack(const GC_ATTACK_STATE& message) {
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (!prefab) return;
    switch (message.state) {
        case AttackStates::Released:
            if (message.userId > 0) statesOf(*prefab).Push(AllStateIndex::AttackFinish, true);
            return;
        case AttackStates::Held:
            return attack(*prefab, message.gunId, prefab->GetComponent<component::Move>()->rad, std::nullopt);
        case AttackStates::CallForHelp:
            return statesOf(*prefab).Push(AllStateIndex::Help);
        default:
            return;
    }
}

void BattleBrawlerManager::_OnReceiveChangeHp(const GC_CHANGE_HP& message) {
    Player* player = GetData(message.userId);
    if (!player) return;
    player->hp = message.curHp;
    player->stay = message.curStay;
    BattleBrawlerPrefab* prefab = Get(message.userId);
    if (!prefab) return;
    if (message.offsetHp > 0) _AddHp(*prefab, message);
    if (message.offsetHp < 0) _SubHp(*prefab, message);
    if (message.curHp <= 0 && (message.offsetStay != 0 || message.curStay > 0)) _SubStamina(*prefab, message);
}

void BattleBrawlerManager::_AddHp(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message) {
    auto* hpC = prefab.GetComponent<BattleHp>();
    if (!hpC) return;
    hpC->SetHp(message.curHp);
    hpC->SetMax(message.maxHp);
    _ShowHealing(prefab, message.offsetHp);
}

void BattleBrawlerManager::_SubHp(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message) {
    statesOf(prefab).Push(AllStateIndex::Injured);
    auto* hpC = prefab.GetComponent<BattleHp>();
    if (!hpC) return;
    hpC->SetHp(message.curHp);
    _AddJumpHpLabel(prefab, message);
    if (message.curHp > 0) return;
    if (message.curStay <= 0) return _Kill(message.userId, prefab);
    if (statesOf(prefab).HasState(AllStateIndex::Dying)) return;
    _SynStateChange();
    _OnDying(prefab);
}

void BattleBrawlerManager::_SubStamina(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message) {
    if (message.curStay <= 0) _Kill(message.userId, prefab);
    auto* staminaC = prefab.GetComponent<BattleStamina>();
    if (!staminaC) return;
    staminaC->SetStamina(message.curStay);
    if (message.offsetStay < 0) _ShowStamina(prefab, message);
}

// One message can take the last hit points and the last stamina: the player still dies once.
void BattleBrawlerManager::_Kill(int64_t userId, BattleBrawlerPrefab& prefab) {
    if (!Get(userId)) return;
    _SynStateChange();
    _OnDead(userId, prefab);
    _DispatchLeftEvent();
}

void BattleBrawlerManager::_OnReceiveKill(const GC_KILL_PLAYER& message) {
    _RecordLook(message);
    Player* killer = GetData(message.userId);
    if (message.deadUserId == UserInfo::getUserId())
        _ownDeath = {.killer = killer ? killer->nickname : "", .weaponId = message.killWeaponId};
    if (!killer || message.killWeaponId == GasDeath || message.killWeaponId == BombDeath) return;
    ++killer->killNum;
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    auto* killC = prefab ? prefab->GetComponent<component::Kill>() : nullptr;
    if (!killC) return;
    ++killC->number;
    if (prefab->GetComponent<component::SelfTag>()) {
        EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = killC->number});
    }
}

void BattleBrawlerManager::_OnReceiveFlash(const GC_FLASH& message) {
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (prefab) prefab->GetComponent<BattleFlashC>()->Play(message.x, message.y);
}

void BattleBrawlerManager::_OnReceiveRespawn(const GC_PVP_RESPAWN& message) {
    if (!message.errMsg.empty()) return;
    _SynStateChange();
    _OnRespawn(message.player.playerCombatInfo);
}

void BattleBrawlerManager::_OnReceiveOtherReloading(const GC_CHANGE_GUN_BULLUTE& message) {
    if (message.userId != UserInfo::getUserId()) _Reload(message.userId);
}

void BattleBrawlerManager::_OnReceiveSelfReloading() { _Reload(UserInfo::getUserId()); }

void BattleBrawlerManager::_Reload(int64_t userId) {
    const BattleBrawlerPrefab* prefab = Get(userId);
    if (!prefab || statesOf(*prefab).HasState(AllStateIndex::Dying)) return;
    statesOf(*prefab).Push(AllStateIndex::Reloading, true);
    statesOf(*prefab).Push(AllStateIndex::AttackFinish);
}

// Also while the player is down: the gun must fire again after the rescue.
void BattleBrawlerManager::_OnReceiveSelfReloadFinish() {
    const BattleBrawlerPrefab* prefab = Get();
    if (prefab) statesOf(*prefab).CleanState(AllStateIndex::Reloading);
}

void BattleBrawlerManager::_OnReceiveThrowProp(const GC_CREATE_GRENADE_ZONE& message) {
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (prefab) prefab->GetComponent<component::UseProp>()->Throw(message);
}

BattleBrawlerManager::BuffEntry BattleBrawlerManager::_KeepBuff(std::vector<BuffEntry>& buffArray,
                                                                const GC_CREATE_BUFF& message) {
    const BuffEntry entry{.buffId = BattleGameDefined::ConverBuffId(message.buffId),
                          .value = static_cast<int>(G_Utility::ParseInt(message.value)),
                          .stack = message.stack};
    const auto held = std::ranges::find(buffArray, entry.buffId, &BuffEntry::buffId);
    if (held == buffArray.end()) {
        buffArray.push_back(entry);
    } else {
        *held = entry;
    }
    return entry;
}

int BattleBrawlerManager::_DropBuff(std::vector<BuffEntry>& buffArray, const GC_REMOVE_BUFF& message) {
    const int buffId = BattleGameDefined::ConverBuffId(message.buffId);
    std::erase_if(buffArray, [&](const BuffEntry& entry) { return entry.buffId == buffId; });
    return buffId;
}

std::vector<BattleBrawlerManager::BuffEntry> BattleBrawlerManager::_ConverBuffs(
    const std::vector<record::Buff>& buffs) {
    std::vector<BuffEntry> entries;
    for (const record::Buff& buff : buffs) {
        entries.push_back({BattleGameDefined::ConverBuffId(buff.id), buff.paraments1, buff.paraments2});
    }
    return entries;
}

void BattleBrawlerManager::_OnReceiveAddBuff(const GC_CREATE_BUFF& message) {
    Player* player = GetData(message.userId);
    if (!player) return;
    ChangeSynBuffState();
    const BuffEntry entry = _KeepBuff(player->buffArray, message);
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (prefab) prefab->GetComponent<BattleBuffManager>()->Push(entry);
}

void BattleBrawlerManager::_OnReceiveRemoveBuff(const GC_REMOVE_BUFF& message) {
    Player* player = GetData(message.userId);
    if (!player) return;
    ChangeSynBuffState();
    const int buffId = _DropBuff(player->buffArray, message);
    const BattleBrawlerPrefab* prefab = Get(message.userId);
    if (prefab) prefab->GetComponent<BattleBuffManager>()->RemoveById(buffId);
}

void BattleBrawlerManager::_OnReceiveSynBuff(const GC_SYN_NEW_PVP_BATTLE_BUFF& message) {
    _synBuffState = message.buffState;
    for (const record::GCSynNewPvpBattleBuffData& entry : message.BuffArr) {
        Player* player = GetData(entry.userId);
        if (!player) continue;
        player->buffArray = _ConverBuffs(entry.buffs);
        const BattleBrawlerPrefab* prefab = Get(entry.userId);
        if (prefab) prefab->GetComponent<BattleBuffManager>()->SynBuff(player->buffArray);
    }
}
