#include "game/esc/system/AttackEveryTimeSystem.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/AttackStates.h"

namespace {

using component::AttackEveryTime;

void RunInterval(AttackEveryTime& intervalC, float tick) {
    intervalC.timer += tick;
    if (intervalC.timer < intervalC.everyTime) return;
    intervalC.isShooting = false;
    intervalC.isReady = true;
    intervalC.timer = 0;
    RunCallback(intervalC.readyCallFunc);
}

void AttackIfHeld(const Entity& entity) {
    const auto* autoC = entity.Get<component::AutoAttack>();
    if (autoC && autoC->run) RunCallback(autoC->attackCallFunc);
}

void ReportOwnHold(const Entity& entity) {
    const auto* brawlerC = entity.Get<component::Brawler>();
    const auto* autoC = entity.Get<component::AutoAttack>();
    if (!brawlerC || !autoC || brawlerC->userId != UserInfo::getUserId()) return;
    SendCG_ATTACK_STATE({.id = 1, .state = autoC->run ? AttackStates::Held : AttackStates::Released, .gunId = 0});
}

} // namespace

void AttackEveryTimeSystem::OnUpdate(float tick, float) {
    _sendDt = (_sendDt + 1) % UPDATE_FRAME;
    for (auto& intervalC : EntityManager::GetComponentArray<AttackEveryTime>()) {
        if (_sendDt == 0) ReportOwnHold(*intervalC.Entity());
        intervalC.isShooting ? RunInterval(intervalC, tick) : AttackIfHeld(*intervalC.Entity());
    }
}

void BattleAttackEveryTimeSys::OnUpdate(float tick, float) {
    for (auto& intervalC : EntityManager::GetComponentArray<AttackEveryTime>()) {
        if (intervalC.isShooting) {
            RunInterval(intervalC, tick);
        } else {
            AttackIfHeld(*intervalC.Entity());
            intervalC.isShooting = true;
        }
    }
}
