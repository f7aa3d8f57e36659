#include "game/esc/system/LauncherSystem.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/components/Timers.h"
#include "game/esc/system/LaunchPatterns.h"
#include "game/esc/system/ManyTimesSystem.h"

namespace {

using component::Launcher;

// Only the local player's battle guns have an attack interval of their own.
void ReportShot(const Entity& entity, Launcher& launcherC) {
    if (launcherC.targetPos) {
        launcherC.rad = (*launcherC.targetPos - launcherC.world->Get()).angle();
        return;
    }
    if (!entity.Get<component::AttackEveryTime>()) return;
    if (const std::optional<Vec2> point = std::exchange(launcherC.aimTarget, std::nullopt)) {
        SendCG_PLAYER_SHOOT({.radian = 0, .id = launcherC.gunId, .x = point->x, .y = point->y});
    } else {
        // The angle 0 would tell the receivers that the shot is aimed at a point.
        SendCG_PLAYER_SHOOT({.radian = launcherC.rad == 0 ? 2 * Pi : launcherC.rad, .id = launcherC.gunId});
    }
}

void Fire(const Entity& entity, Launcher& launcherC) {
    using enum G_ELEMENT_TYPES;
    using namespace LaunchPatterns;
    RunCallback(launcherC.OnLauncheBulletCallBack);
    if (!launcherC.data || !launcherC.world) return;
    switch (launcherC.data->type) {
        case Bullet:
            ReportShot(entity, launcherC);
            CreateSpread(entity, launcherC);
            CreateLine(entity, launcherC);
            return CreateRing(entity, launcherC);
        case SectorBullet:
            ReportShot(entity, launcherC);
            return CreateSectors(entity, launcherC);
        case Chop:
            return CreateChop(launcherC);
        case FixedBullet:
            return CreateFixed(entity, launcherC);
        case Explode:
            return CreateExplode(launcherC);
        case Laser:
            return CreateLaser(launcherC);
        default:
            return;
    }
}

} // namespace

void LauncherSystem::OnUpdate(float tick, float) {
    for (Launcher& launcherC : EntityManager::GetComponentArray<Launcher>()) {
        const Entity& entity = *launcherC.Entity();
        if (launcherC.state == Launcher::Requested) {
            launcherC.state = Launcher::Firing;
            Fire(entity, launcherC);
        } else if (!entity.Get<component::ManyTimesLauncher>()) {
            launcherC.state = Launcher::Idle;
        }
        ManyTimesSystem::OnUpdate(entity, launcherC, tick);
    }
}
