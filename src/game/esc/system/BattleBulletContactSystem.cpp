#include "game/esc/system/BattleBulletContactSystem.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"

namespace {

// One shot of this gun has three rounds, which hit one after the other.
constexpr int BurstRifle = 10004;

int GetMaxFrame(int gunId) { return gunId == BurstRifle ? 20 : 2; }

bool IsRobot(int64_t userId) { return userId <= 0; }

bool IsOursToReport(int64_t attacker, int64_t target) {
    const int64_t own = UserInfo::getUserId();
    return IsRobot(attacker) ? IsRobot(target) || target == own : attacker == own;
}

} // namespace

void BattleBulletContactSystem::OnUpdate(float tick, float dt) {
    BaseBulletContactSystem::OnUpdate(tick, dt);
    const auto isDue = [](const Batch& batch) { return batch.frame > GetMaxFrame(batch.id); };
    for (Batch& batch : _hitMessages) {
        ++batch.frame;
        if (!isDue(batch)) continue;
        SendCG_PLAYER_HIT({.attackUserId = batch.attackUserId,
                           .hitUserId = batch.hitUserId,
                           .id = batch.id,
                           .bulletNumber = batch.bulletNumber});
    }
    std::erase_if(_hitMessages, isDue);
}

void BattleBulletContactSystem::OnBrawler(const ContactRecord& record, BaseBulletPrefab& bullet) {
    const int64_t target = record.brawler->component->userId;
    const int64_t attacker = bullet.GetComponent<component::Bullet>()->shootBrawler;
    if (target == attacker || InBulletGroup(bullet, target)) return;
    Impact(record, bullet, !bullet.GetComponent<component::Through>());
    if (IsOursToReport(attacker, target)) _AddHitMessage({attacker, target, bullet.LauncherC()->gunId});
}

void BattleBulletContactSystem::_AddHitMessage(const Batch& hit) {
    const auto pending = std::ranges::find_if(_hitMessages, [&](const Batch& batch) {
        return batch.attackUserId == hit.attackUserId && batch.hitUserId == hit.hitUserId && batch.id == hit.id;
    });
    if (pending == _hitMessages.end()) return _hitMessages.push_back(hit);
    ++pending->bulletNumber;
}
