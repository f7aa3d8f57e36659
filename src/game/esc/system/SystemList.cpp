#include "game/esc/system/SystemList.h"

#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "game/GameObject.h"
#include "game/esc/EntityManager.h"

BaseSystem& SystemList::Append(std::unique_ptr<BaseSystem> system) {
    if (_enable) system->Start();
    return *_systems.emplace_back(std::move(system));
}

BaseSystem* SystemList::Get(std::string_view key) const {
    for (const auto& system : _systems) {
        if (system->Key() == key) return system.get();
    }
    return nullptr;
}

void SystemList::Start() {
    _enable = true;
    _syncDtConter = 0;
    _tickTime = Clock::now();
    for (const auto& system : _systems) system->Start();
}

void SystemList::Stop() {
    _enable = false;
    for (const auto& system : _systems) system->Stop();
}

void SystemList::Destroy() {
    _enable = false;
    for (const auto& system : _systems) {
        system->Stop();
        system->Destroy();
    }
}

void SystemList::OnUpdate(float dt) {
    if (!_enable) return;
    EntityManager::Sweep();
    const double now = Clock::now();
    const auto tick = static_cast<float>(now - std::exchange(_tickTime, now));
    if (_digest == Digest::Sent) SendSyncMsg();
    for (size_t i = 0; i < _systems.size() && _enable; ++i) _systems[i]->OnUpdate(tick, dt);
}

void SystemList::SendSyncMsg() {
    if (++_syncDtConter < SYNC_DT) return;
    _syncDtConter = 0;
    if (const GameObject* game = GameObject::Current()) SendCG_BATTLE_STATE(game->SyncData());
}
