// Whom the local player watches after dying, and the rescue of a downed partner.
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleTeamModule.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/ViewRoute.h"

using G_GameDefined::BattleState;

namespace {
bool isGliding(const BattleBrawlerPrefab& player) {
    return player.GetComponent<component::StateSender>()->HasState(AllStateIndex::Jump);
}
} // namespace

bool BattleBrawlerManager::_ChangeNextLook(int64_t referenceId) {
    if (_prefabMap.empty()) {
        logError("检查旁观角色失败");
        return false;
    }
    auto next = _prefabMap.upper_bound(referenceId);
    if (next == _prefabMap.end() || !_prefabMap.contains(referenceId)) next = _prefabMap.begin();
    // A player who still glides is watched only if nobody has landed.
    for (size_t left = _prefabMap.size(); left > 0 && isGliding(*next->second); --left) {
        if (++next == _prefabMap.end()) next = _prefabMap.begin();
    }
    _lookKillerUserId = next->first;
    return true;
}

void BattleBrawlerManager::LookNext() {
    if (_ChangeNextLook(_lookKillerUserId)) _game.LookView(&Get(_lookKillerUserId)->Entity());
}

// The dead player is still listed if this message comes before the loss of the last hit points, as the server sends it.
void BattleBrawlerManager::_RecordLook(const GC_KILL_PLAYER& message) {
    const BattleBrawlerPrefab* fallen = Get(message.deadUserId);
    if (!fallen || !fallen->GetComponent<component::InView>()) return;
    if (message.killWeaponId == GasDeath || message.killWeaponId == BombDeath) {
        _ChangeNextLook(message.deadUserId);
    } else if (message.userId != 0 && Get(message.userId)) {
        _lookKillerUserId = message.userId;
    }
}

BattleBrawlerPrefab* BattleBrawlerManager::_LookTarget() {
    if (_game.Type() == G_GameDefined::GameTypes::S_Sports) {
        if (BattleBrawlerPrefab* killer = Get(_lookKillerUserId)) return killer;
        return _ChangeNextLook(_lookKillerUserId) ? Get(_lookKillerUserId) : nullptr;
    }
    BattleBrawlerPrefab* partner = nullptr;
    _game.Team().EachPartners([&](int64_t userId, const auto&) {
        partner = Get(userId);
        return partner == nullptr;
    });
    return partner;
}

void BattleBrawlerManager::_CheckLooking(const BattleBrawlerPrefab& fallen) {
    if (fallen.GetComponent<component::SelfTag>()) return _StartLooking();
    // Only the death of the player who is being watched matters.
    if (!_game.HasFlowState(BattleState::Look) || !fallen.GetComponent<component::InView>()) return;
    if (BattleBrawlerPrefab* target = _LookTarget()) _game.LookView(&target->Entity());
}

void BattleBrawlerManager::_StartLooking() {
    if (BattleBrawlerPrefab* target = _LookTarget()) {
        _game.LookView(&target->Entity());
        _game.SetFlowState(BattleState::Look);
        ViewRoute::current().GoTo("BattleGameLookView");
    } else if (_game.OverData()) {
        _game.GoToOverView();
    } else {
        SendCG_PVP_CHECK_GAME_OVER();
    }
}

void BattleBrawlerManager::CheckOwnDeath() {
    const Player* own = GetData();
    if (own && own->IsDead() && !Get(own->userId) && !_game.HasFlowState(BattleState::Look)) _StartLooking();
}

void BattleBrawlerManager::_SendSalvage(int64_t userId, bool isStart) {
    SendCG_PVP_SUPPORT_PARTNER({.cure = isStart, .state = _salvageState++, .partnerId = userId});
}

void BattleBrawlerManager::_OnReceiveSalvage(const GC_PVP_SUPPORT_PARTNER& message) {
    constexpr int Stopped = 0, Started = 1;
    if (!message.errMsg.empty()) return logInfo("[BattleBrawlerManager] no rescue: {}", message.errMsg);
    const Player info(message.player.playerCombatInfo);
    BattleBrawlerPrefab* prefab = Get(info.userId);
    if (!prefab) return;
    auto& states = *prefab->GetComponent<component::StateSender>();
    if (!states.HasState(AllStateIndex::Dying)) return;
    if (info.IsDead()) return _OnDead(info.userId, *prefab);
    if (message.cure == Stopped) states.CleanState(AllStateIndex::InTreatment);
    if (message.cure == Started) states.Push(AllStateIndex::InTreatment);
}
