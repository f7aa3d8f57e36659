// The battle link, and the reports of the classic match.
#include <algorithm>

#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/network/MessageService.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

using HitBatch = NetworkManager::HitBatch;

constexpr int SendAtFlush = 3;
constexpr int GuideDropAtFlush = 10;
// The count travels in a signed byte.
constexpr int MaxHitsPerBatch = 127;

struct State {
    std::string battleKey;
    int mode = 0;
    std::string udpKey;
    std::vector<HitBatch> hitMessages;
};

State& state() { return Modules::get<State>(); }

// Takes out the batches that have reached `flush`, and counts one flush more for the others.
std::vector<HitBatch> takeDue(int flush) {
    std::vector<HitBatch> due;
    for (HitBatch& batch : std::exchange(state().hitMessages, {})) {
        const bool isDue = batch.frame++ >= flush;
        (isDue ? due : state().hitMessages).push_back(batch);
    }
    return due;
}

} // namespace

void NetworkManager::InitBattleKey(const GC_BATTLE_KEY& data) {
    state().battleKey = data.key;
    state().mode = data.mode;
    socket().InitBattleKey(data.key, static_cast<uint16_t>(data.port), data.battleIp);
}

void NetworkManager::ConnectUdpBattle() { socket().ConnectUdpBattle(); }

void NetworkManager::ConnectTcpBattle() { socket().ConnectTcpBattle(); }

void NetworkManager::reconnectBattle() { socket().reconnectBattle(); }

void NetworkManager::SendCheckBattleKey() { SendCG_CHECK_BATTLE_KEY({.key = state().battleKey, .mode = state().mode}); }

void NetworkManager::closeBattleConnect() { socket().closeBattleConnect(); }

void NetworkManager::setUdpKey(std::string key) { state().udpKey = std::move(key); }

const std::string& NetworkManager::UdpKey() { return state().udpKey; }

void NetworkManager::sendRealToBattle(int level) {
    setSendUdpHeartBeat(true);
    logInfo("[NetworkManager] sendRealToBattle({})", level);
    SendCG_REAL_ADD_TO_BATTLE({.userId = UserInfo::getUserId(), .levelId = level});
}

void NetworkManager::sendGameStates() {
    SendCG_BATTLE_STATE({.sceneState = GameManager::getSceneState(),
                         .playerState = GameManager::getPlayerState(),
                         .itemState = GameManager::getItemState(),
                         .gasState = GameManager::getGasState(),
                         .equipState = GameManager::getEquipState(),
                         .bombZoneState = GameManager::getBombZoneState(),
                         .speed = static_cast<int>(GameManager::getSpeed()),
                         .buffIds = GameManager::getBuffIds()});
}

void NetworkManager::addHitMessage(int64_t hurtUserId, int64_t attackUserId, int weaponId) {
    std::vector<HitBatch>& batches = state().hitMessages;
    const auto open = std::find_if(batches.begin(), batches.end(), [&](const HitBatch& batch) {
        return batch.attackUserId == attackUserId && batch.hitUserId == hurtUserId && batch.id == weaponId &&
               batch.bulletNumber < MaxHitsPerBatch;
    });
    if (open != batches.end())
        ++open->bulletNumber;
    else
        batches.push_back({.attackUserId = attackUserId, .hitUserId = hurtUserId, .id = weaponId});
}

void NetworkManager::sendHit() {
    for (const HitBatch& batch : takeDue(SendAtFlush))
        SendCG_PLAYER_HIT({.attackUserId = batch.attackUserId,
                           .hitUserId = batch.hitUserId,
                           .id = batch.id,
                           .bulletNumber = batch.bulletNumber});
}

void NetworkManager::GuideSendHit() { takeDue(GuideDropAtFlush); }

std::vector<HitBatch>& NetworkManager::hitMessages() { return state().hitMessages; }
