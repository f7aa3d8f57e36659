// What the roster does with the server's messages and the match's events while a room runs.
#include "app/events/GameEvents.h"
#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "game/ClientConfig.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/AttackStates.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/prefab/brawler/overhead/BattleHpEffectManager.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/game/DungeonViewArgs.h"

namespace {

// `hitType` of CG_PLAYER_HIT.
constexpr int BuffHit = 1;

// `cure` of GC_SUPPORT_PARTNER; any other value starts a rescue.
constexpr int RescueOver = 0, PotionUsed = 2;

bool isSelf(int64_t userId) { return userId == UserInfo::getUserId(); }

void heal(BrawlerPrefab& brawler, const GC_CHANGE_HP& message) {
    if (brawler.Data().HasState(AllStateIndex::Dying)) return;
    brawler.Data().SetHp(message.curHp);
    brawler.Data().SetHpMax(message.maxHp);
    if (message.hitType == HpChangeTypes::SkillHeal) {
        G_SlotUtility::AddElement(element::GainEffect{.id = GAINS::AddBlood, .hp = message.offsetHp}, brawler.Slot());
    }
}

} // namespace

void BrawlerManager::_Listen() {
    using EventManager::addEventListener;
    _events += addEventListener<BattleLinkBack>(this, &BrawlerManager::_AskForAll);
    _events += addEventListener<Debug_Hit>(this, &BrawlerManager::_OnContact);
    _events += addEventListener<GameCallRemoveBrawler>(this, &BrawlerManager::_OnCallRemoveBrawler);
    _events += addEventListener<GameBrawlerSuicide>(this, &BrawlerManager::_OnSuicideEvent);
    _events += addEventListener<GC_CHANGE_HP>(this, &BrawlerManager::_OnReceiveChangeHp);
    _events += addEventListener<GC_SYN_PVE_PLAYER>(this, &BrawlerManager::_OnReceiveSyncBrawler);
    _events += addEventListener<GC_ADD_PVE_ROLE>(this, &BrawlerManager::_OnReceiveAddRole);
    _events += addEventListener<GC_SUPPORT_PARTNER>(this, &BrawlerManager::_OnTherapyPartner);
    _events += addEventListener<GC_MOVE_POSITION>(this, &BrawlerManager::_OnReceiveMovePosition);
    _events += addEventListener<GC_PLAYER_SHOOT>(this, &BrawlerManager::_OnReceiveShoot);
    _events += addEventListener<GC_ATTACK_STATE>(this, &BrawlerManager::_OnReceiveAttack);
    _events += addEventListener<GC_TEAMMATE_OUTLINE>(this, &BrawlerManager::_OnReceiveOutLine);
    _events += addEventListener<GC_TEAMMATE_RECONNECT>(this, &BrawlerManager::_OnReceiveOnLine);
    _events += addEventListener<GC_PLAYER_LEAVE>(this, &BrawlerManager::_OnReceivePlayerExitGame);
    _events += addEventListener<GC_USE_HERO_SKILL>(this, &BrawlerManager::_OnReceiveSkill);
    _events += addEventListener<GC_RESPAWN>(this, &BrawlerManager::_OnReceiveRespawn);
    _events += addEventListener<GC_ADD_PVE_BUFF>(this, &BrawlerManager::_OnReceiveAddBuff);
    _events += addEventListener<GC_REMOVE_PVE_BUFF>(this, &BrawlerManager::_OnReceiveRemoveBuff);
}

// The counter doesn't cover hit points and positions, so it is marked as outdated: the server then sends everything.
void BrawlerManager::_AskForAll() {
    _synCounter = NetworkManager::Outdated;
    SendCG_BATTLE_STATE(_game.SyncData());
}

// Each client reports the hits of its own player, and those on it.
void BrawlerManager::_OnContact(const Debug_Hit& hit) {
    const bool isOwnShot = isSelf(hit.shootBrawler);
    if (!isOwnShot && (_isOpen || _game.Guide().IsGod() || !isSelf(hit.hitBrawler))) return;
    SendCG_PLAYER_HIT({.attackUserId = hit.shootBrawler,
                       .hitUserId = hit.hitBrawler,
                       .hitType = hit.hitType,
                       .id = isOwnShot || hit.hitType == BuffHit ? hit.buffType : hit.powerId,
                       .distance = hit.distance,
                       .bulletNumber = 1});
}

void BrawlerManager::_OnCallRemoveBrawler() {
    --_runingBrawlerCounter;
    _OnCheckOpenDoor();
}

void BrawlerManager::_OnSuicideEvent(const GameBrawlerSuicide& event) {
    if (const BrawlerPrefab* brawler = Get(event.userId)) _RemoveDead(*brawler);
}

void BrawlerManager::_OnReceiveChangeHp(GC_CHANGE_HP message) {
    if (message.curHp <= 0 && message.offsetHp > 0) message.offsetHp = -message.offsetHp;
    BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) return;
    if (_game.IsMultiMode() && message.userId > 0 && _ChangeDurability(*brawler, message)) return;
    if (message.offsetHp >= 0) {
        heal(*brawler, message);
    } else if (message.hitType != HpChangeTypes::Suicide) {
        _Damage(*brawler, message);
    }
}

// In a team, a player without hit points first goes down, and dies only when the durability is spent. Returns true if
// that completes the change.
bool BrawlerManager::_ChangeDurability(BrawlerPrefab& brawler, const GC_CHANGE_HP& message) {
    const int durability = std::max(message.curStay, 0);
    if (message.curHp > 0 && durability == 0) return false;
    BrawlerData& data = brawler.Data();
    data.SetDurability(durability);
    const bool wasDown = data.HasState(AllStateIndex::Dying);
    if (durability > 0) {
        if (!wasDown) {
            data.SetHp(0);
            data.PlayDying();
        }
        return true;
    }
    if (!wasDown) return false;
    data.SetHp(0);
    brawler.OnDead();
    _UpdateFllowTarget();
    _RemoveDead(brawler);
    _CheckPopupRespawn(data.Source());
    return true;
}

void BrawlerManager::_Damage(BrawlerPrefab& brawler, const GC_CHANGE_HP& message) {
    brawler.Injured(message.offsetHp, message.curHp);
    _hpEffectManager->PushSub(&brawler, Get(message.attackUserId), message);
    if (!brawler.Data().IsDead()) return;
    if (isSelf(message.userId)) {
        _UpdateFllowTarget();
        _CheckPopupRespawn(brawler.Data().Source());
    }
    _RemoveDead(brawler);
}

bool BrawlerManager::_IsAlone() const { return _game.IsSingleDungeon() || _team.Count() == 1; }

void BrawlerManager::_CheckPopupRespawn(const record::PlayerCombatInfo& fallen) {
    if (!isSelf(fallen.userId) || !_IsAlone()) return;
    const int leftTimes = BrawlerData::MaxRevives - fallen.reLiveTimes;
    _game.setLeftTimes(leftTimes);
    if (G_ClientConfig::IsAudit()) return _game.SendFinishNow();
    ViewRoute::current().GoTo("GameReviveView", ReviveOffer{.haveGem = UserInfo::getUserGem() >= ReviveOffer::Gems,
                                                            .haveMedicine = fallen.relivePot > 0,
                                                            .haveTimes = leftTimes > 0});
}

void BrawlerManager::_OnReceiveSyncBrawler(const GC_SYN_PVE_PLAYER& message) {
    _game.SetGroup(message.group, message.maxGroup);
    if (message.levelId != _game.Level()) {
        logInfo("[BrawlerManager] 角色同步(已丢弃 G_levelId: {}, C_level: {})", message.levelId, _game.Level());
        return;
    }
    if (message.curState == _synCounter) {
        logInfo("[BrawlerManager] 角色同步(已丢弃 _synCounter: {}, curState: {})", _synCounter, message.curState);
        return;
    }
    _Unqueue([](const BrawlerSource&) { return true; });
    for (const record::PvePlayerCombatInfo& info : message.playerInfos) _SyncBrawler(BrawlerSource(info));

    for (BrawlerPrefab* monster : _Monsters()) {
        const auto isIt = [&](const auto& info) { return info.playerCombatInfo.userId == monster->Data().Id(); };
        if (std::ranges::any_of(message.playerInfos, isIt)) continue;
        _RemoveDead(*monster);
        monster->OnDead();
    }
    if (const int64_t gone = _team.ExitGameUser(message.playerInfos)) _PlayerExitGame(gone);
    if (_runing) _OnCheckOpenDoor();
    _synCounter = message.curState;
}

void BrawlerManager::_OnReceiveAddRole(const GC_ADD_PVE_ROLE& message) {
    _game.SetGroup(message.group, message.maxGroup);
    if (message.level != _game.Level()) {
        logInfo("[BrawlerManager] 添加角色(已丢弃) G_Lv: {}, C_Lv: {}", message.level, _game.Level());
        return;
    }
    logInfo("[BrawlerManager] {} brawlers announced, addType {}", message.playerInfos.size(), message.addType);
    for (const record::PvePlayerCombatInfo& announced : message.playerInfos) {
        const BrawlerSource info(announced);
        if (Get(info.userId) || _IsWaiting(info.userId)) continue;
        ++_synCounter;
        _Queue(info);
    }
    _UpdateFllowTarget();
}

void BrawlerManager::_OnTherapyPartner(const GC_SUPPORT_PARTNER& message) {
    if (!message.errMsg.empty()) return;
    _game.SetSupportState(message.player.teamSupportState);
    BrawlerPrefab* patient = Get(message.player.playerCombatInfo.userId);
    if (!patient) return;
    if (message.cure == RescueOver) return patient->CleanState(AllStateIndex::InTreatment);
    if (message.cure != PotionUsed) return patient->PushTempState(AllStateIndex::InTreatment);

    const BrawlerPrefab* user = Get(message.playerId);
    if (!user) return;
    user->Data().UseMedicine();
    if (isSelf(message.playerId)) UserInfo::setMedicine(user->Data().GetMedicine());
}

void BrawlerManager::_OnReceiveMovePosition(const GC_MOVE_POSITION& message) {
    const BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) {
        logInfo("BrawlerManager:_OnReceiveMovePosition() not find id: {}", message.userId);
        return;
    }
    auto* walkC = brawler->GetComponent<component::MoveToLine>();
    if (!walkC || brawler->Data().HasState(AllStateIndex::FadeOut)) return;
    if (walkC->Append(brawler->Point().Get(), {message.x, message.y})) {
        brawler->GetComponent<component::Move>()->speed = brawler->Data().MoveSpeed();
    }
}

void BrawlerManager::_OnReceiveShoot(const GC_PLAYER_SHOOT& message) {
    BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) {
        logInfo("[BrawlerManager] _OnReceiveShoot() brawler == nil");
        return;
    }
    brawler->ReleaseAbilities(message);
    // So that both players see the attack scatter alike.
    if (message.time != 0) Random::seed(static_cast<uint32_t>(message.time));
}

void BrawlerManager::_OnReceiveAttack(const GC_ATTACK_STATE& message) {
    BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) return;
    if (message.state == AttackStates::CallForHelp) return brawler->PushTempState(AllStateIndex::Help);
    auto* autoAttackC = brawler->GetComponent<component::AutoAttack>();
    if (!autoAttackC) return;
    if (message.state == AttackStates::Released) autoAttackC->run = false;
    if (message.state == AttackStates::Held) {
        autoAttackC->run = true;
        brawler->Shoot();
    }
}

void BrawlerManager::_OnReceiveOutLine(const GC_TEAMMATE_OUTLINE& message) {
    const BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) return;
    brawler->Data().OutLine();
    // Nothing will tell that the player has let go of the trigger.
    if (auto* autoAttackC = brawler->GetComponent<component::AutoAttack>()) autoAttackC->run = false;
}

void BrawlerManager::_OnReceiveOnLine(const GC_TEAMMATE_RECONNECT& message) {
    if (const BrawlerPrefab* brawler = Get(message.userId)) brawler->Data().OnLine();
}

void BrawlerManager::_OnReceivePlayerExitGame(const GC_PLAYER_LEAVE& message) { _PlayerExitGame(message.userId); }

void BrawlerManager::_PlayerExitGame(int64_t userId) {
    BrawlerPrefab* brawler = Get(userId);
    const bool wasAlone = _IsAlone();
    if (!_team.Leave(userId) && !brawler) return;
    EventManager::dispatchEvent(GameBrawlerExit{.userId = userId});
    if (brawler) {
        _RemoveBrawler(userId);
        brawler->Data().ExitGame();
    }
    // A player who fell while a partner was still alive may revive now.
    if (!wasAlone && _IsAlone() && !Get() && !_IsWaiting(UserInfo::getUserId())) _CheckPopupRespawn(_fallen);
}

void BrawlerManager::_OnReceiveSkill(const GC_USE_HERO_SKILL& message) {
    if (!message.errMsg.empty()) {
        logInfo("[BrawlerManager]_OnReceiveSkill(): {}", message.errMsg);
        return;
    }
    BrawlerPrefab* brawler = Get(message.userId);
    if (!brawler) return;
    brawler->ReleaseSkill({message.x, message.y});
    if (!isSelf(message.userId)) return;
    EventManager::dispatchEvent(GameOnSkillRelease{.time = message.lastSkillTime});
    _game.Guide().ReceiveSkill();
}

void BrawlerManager::_OnReceiveRespawn(const GC_RESPAWN& message) {
    const BrawlerSource info(message.player);
    if (info.userId <= 0 || !info.IsLiving()) {
        if (!message.errMsg.empty()) Toast::show(LocalText(message.errMsg));
        return;
    }
    if (Get(info.userId)) {
        _SyncBrawler(info);
    } else {
        _Unqueue([&](const BrawlerSource& waiting) { return waiting.userId == info.userId; });
        _AddBrawler(info);
    }
    _UpdateFllowTarget();
    if (const BrawlerPrefab* brawler = Get(info.userId)) {
        G_SlotUtility::AddElement(element::GainEffect{.id = GAINS::Respawn}, brawler->Slot());
    }
    if (isSelf(info.userId)) {
        EventManager::dispatchEvent(GameControllerRefresh{});
        if (_IsAlone() && info.reLiveTimes > 0) {
            ViewRoute::current().Cancel("GameGoldReviveView");
            _game.StopAdvRevive();
        }
    }
    ++_synCounter;
    // The last monster may have fallen while no player lived.
    _OnCheckOpenDoor();
}

void BrawlerManager::_OnReceiveAddBuff(const GC_ADD_PVE_BUFF& message) {
    if (const BrawlerPrefab* brawler = Get(message.userId)) brawler->Data().OnReceiveAddBuff(message);
}

void BrawlerManager::_OnReceiveRemoveBuff(const GC_REMOVE_PVE_BUFF& message) {
    if (const BrawlerPrefab* brawler = Get(message.userId)) brawler->Data().OnReceiveRemoveBuff(message);
}
