#include "game/battle/BattleBrawlerManager.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/GunManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/utility/SceneRoots.h"

BattleBrawlerManager::BattleBrawlerManager(BattleGameModule& game) : _game(game) {}

BattleBrawlerManager::~BattleBrawlerManager() = default;

void BattleBrawlerManager::OnEnter() {
    _Listen();
    for (auto& [userId, buffs] : std::exchange(_loadBuffs, {})) {
        if (Player* player = GetData(userId)) player->buffArray = std::move(buffs);
    }
    for (const auto& [userId, player] : _dataMap) {
        if (!player.IsDead() && !player.isAboard) _Show(player);
    }
    _DispatchLeftEvent();
}

BattleBrawlerPrefab* BattleBrawlerManager::Get(std::optional<int64_t> userId) const {
    return findIn(_prefabMap, userId.value_or(UserInfo::getUserId()));
}

BattleBrawlerManager::Player* BattleBrawlerManager::GetData(std::optional<int64_t> userId) {
    return findIn(_dataMap, userId.value_or(UserInfo::getUserId()));
}

int BattleBrawlerManager::_BrawlerType(int64_t userId) const {
    using namespace BattleGameDefined::BrawlerTypes;
    if (userId == UserInfo::getUserId()) return Self;
    return _game.Team().IsPartner(userId) ? Partner : Enemy;
}

bool BattleBrawlerManager::_IsTeamMember(int64_t userId) const {
    return _game.Type() == G_GameDefined::GameTypes::M_Sports && _game.Team().InTeam(userId);
}

BattleBrawlerPrefab* BattleBrawlerManager::_AddPlayer(const Player& info) {
    const Player& player = _dataMap[info.userId] = info;
    if (player.IsDead() || player.isAboard) return nullptr;
    BattleBrawlerPrefab* shown = Get(player.userId);
    return shown ? shown : _Show(player);
}

BattleBrawlerPrefab* BattleBrawlerManager::_Show(const Player& player) {
    const auto prefab = player.IsInAir() ? _CreateFlyPrefab(player) : _CreateDownPrefab(player);
    if (!prefab) return nullptr;
    _prefabMap[player.userId] = prefab;
    if (player.IsInAir()) {
        G_Utility::AddToAir(prefab);
    } else {
        G_Utility::AddPrefabToRoot(prefab);
        _TellMemberHead(player.userId, *prefab);
    }
    _CheckViewState(player, *prefab);
    return prefab.get();
}

void BattleBrawlerManager::_CheckViewState(const Player& player, BattleBrawlerPrefab& prefab) {
    if (player.userId != UserInfo::getUserId()) return;
    _game.SetFlowState(player.IsInAir() ? G_GameDefined::BattleState::Jump : G_GameDefined::BattleState::Down);
    _game.ChangeView(prefab.Entity());
}

void BattleBrawlerManager::_TellMemberHead(int64_t userId, BattleBrawlerPrefab& prefab) const {
    if (_IsTeamMember(userId)) {
        EventManager::dispatchEvent(BattleUpdateMemberHead{.prefab = &prefab, .userId = userId});
    }
}

void BattleBrawlerManager::_RemovePrefab(int64_t userId) {
    const auto shown = _prefabMap.extract(userId);
    if (shown && shown.mapped()) shown.mapped()->Destroy();
}

bool BattleBrawlerManager::_IsWatched(int64_t userId) const {
    const BattleBrawlerPrefab* shown = Get(userId);
    return shown && _game.HasFlowState(G_GameDefined::BattleState::Look) && shown->GetComponent<component::InView>();
}

void BattleBrawlerManager::_Replace(const Player& info) {
    const bool isWatched = _IsWatched(info.userId);
    _RemovePrefab(info.userId);
    BattleBrawlerPrefab* present = _AddPlayer(info);
    if (isWatched && present) _game.LookView(&present->Entity());
}

void BattleBrawlerManager::_OnLeave(int64_t userId) {
    if (_dataMap.erase(userId) > 0 && _game.Team().IsPartner(userId)) {
        EventManager::dispatchEvent(GameBrawlerExit{.userId = userId});
        if (_game.SceneState() == BattleGameDefined::SceneTypes::Waiting) _game.Team().Leave(userId);
    }
    const bool isWatched = _IsWatched(userId);
    _RemovePrefab(userId);
    BattleBrawlerPrefab* next = isWatched ? _LookTarget() : nullptr;
    if (next) _game.LookView(&next->Entity());
}

void BattleBrawlerManager::CleanAllPrefab() {
    OnLoadStartBattle();
    for (const auto& [userId, prefab] : std::exchange(_prefabMap, {})) {
        if (prefab) prefab->Destroy();
    }
    _DispatchLeftEvent();
}

// A player who hasn't jumped yet is as high as the airplane.
BattleBrawlerManager::Player BattleBrawlerManager::_Listed(const GC_SYN_PVP_PLAYER& list,
                                                           const record::PlayerCombatInfo& info) {
    Player player(info);
    player.isAboard = list.maxHeight > 0 && info.height >= list.maxHeight;
    return player;
}

void BattleBrawlerManager::SynAllPlayers(const GC_SYN_PVP_PLAYER& message) {
    _synState = message.curState;
    std::set<int64_t> listed;
    std::vector<Player> dead; // removed last, when the player to watch instead is there
    int killNumber = 0;
    for (const record::PvpPlayerCombatInfo& entry : message.playerInfos) {
        const Player info = _Listed(message, entry.playerCombatInfo);
        listed.insert(info.userId);
        if (info.userId == UserInfo::getUserId()) killNumber = info.killNum;
        if (info.IsDead()) {
            dead.push_back(info);
        } else {
            _SynPlayer(info);
        }
    }
    for (const auto& [userId, player] : std::map(_dataMap)) {
        if (!listed.contains(userId)) _OnLeave(userId);
    }
    EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = killNumber});
    for (const Player& info : dead) _SynPlayer(info);
    _DispatchLeftEvent();
    CheckOwnDeath();
}

void BattleBrawlerManager::_SynPlayer(const Player& info) {
    const Player* known = GetData(info.userId);
    BattleBrawlerPrefab* prefab = Get(info.userId);
    if (prefab && known && info.IsInAir() == known->IsInAir()) return _SynShown(info, *prefab);

    Player renewed = info;
    if (known) {
        renewed.buffArray = known->buffArray;
        renewed.items = known->items;
    }
    _Replace(renewed);
}

void BattleBrawlerManager::_SynShown(const Player& info, BattleBrawlerPrefab& prefab) {
    if (info.IsDead()) return _OnDead(info.userId, prefab);
    if (auto* hpC = prefab.GetComponent<BattleHp>()) {
        hpC->SetMax(info.maxHp);
        hpC->SetHp(info.hp);
    }
    if (auto* staminaC = prefab.GetComponent<BattleStamina>()) staminaC->SetStamina(info.stay);
    if (auto* lineC = prefab.GetComponent<component::MoveToLine>()) {
        lineC->array.clear();
        prefab.Point().Set({info.x, info.y});
    }
    const bool wasDown = prefab.GetComponent<component::StateSender>()->HasState(AllStateIndex::Dying);
    if (info.IsDown()) _OnDying(prefab);
    if (!info.IsDown() && wasDown) _OnRespawn(info);
    if (auto* killC = prefab.GetComponent<component::Kill>()) killC->number = info.killNum;
    if (auto* itemsC = prefab.GetComponent<component::EquipItems>()) itemsC->OnUpdateLv(info.equipLv);
}

void BattleBrawlerManager::_OnDying(BattleBrawlerPrefab& prefab) {
    prefab.GetComponent<component::StateSender>()->Push(AllStateIndex::Dying);
    GunManager::UpdateMoveSpeed(*prefab.GetComponent<component::Move>());
}

void BattleBrawlerManager::_OnDead(int64_t userId, BattleBrawlerPrefab& prefab) {
    _prefabMap.erase(userId);
    prefab.GetComponent<component::Move>()->Disable(); // the body stays where it fell
    prefab.GetComponent<component::StateSender>()->Push(AllStateIndex::Dead);
    _TellMemberHead(userId, prefab);
    _CheckLooking(prefab);
}

void BattleBrawlerManager::_OnRespawn(const record::PlayerCombatInfo& info) {
    BattleBrawlerPrefab* prefab = Get(info.userId);
    if (!prefab) return;
    auto& states = *prefab->GetComponent<component::StateSender>();
    states.CleanState(AllStateIndex::Dying);
    states.CleanState(AllStateIndex::InTreatment);
    states.Push(AllStateIndex::Respawn);

    // Until the next change of weapon or buff, neither slows the player.
    auto& moveC = *prefab->GetComponent<component::Move>();
    moveC.maxSpeed = GunManager::wholeSpeed(moveC.baseSpeed * (1 + moveC.shoesSpeed));
    if (auto* hpC = prefab->GetComponent<BattleHp>()) hpC->SetHp(info.hp);
    const auto* gunsC = prefab->GetComponent<GunManager>();
    if (BattleGunPrefab* gun = gunsC ? gunsC->GunPrefab() : nullptr) gun->Enable();
}

// The dead have no prefab.
int BattleBrawlerManager::Left() const {
    const auto isAboard = [](const auto& entry) { return entry.second.isAboard; };
    return static_cast<int>(_prefabMap.size()) + static_cast<int>(std::ranges::count_if(_dataMap, isAboard));
}

void BattleBrawlerManager::_DispatchLeftEvent() const {
    EventManager::dispatchEvent(BattleLeftNumber{.count = Left()});
}
