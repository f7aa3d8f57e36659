#include "game/battle/BattleOpenCheck.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "engine/Modules.h"

BattleOpenCheck& BattleOpenCheck::getInstance() { return Modules::get<BattleOpenCheck>(); }

BattleOpenCheck::BattleOpenCheck()
    : _heartbeats(EventManager::addEventListener<GC_HEARTBEAT_TCP>(
          [this](const GC_HEARTBEAT_TCP& reply) { UpdateData(reply.sysTime); })) {}

void BattleOpenCheck::InitData(int64_t time) {
    _currentTime = 0;
    UpdateData(time);
}

void BattleOpenCheck::UpdateData(int64_t time) {
    if (!_enabled) return;
    _currentTime = time / 1000;
    EventManager::dispatchEvent(BATTLE_OPEN_CHECK{.isOpen = _openType == OpenType::Opnging});
}
