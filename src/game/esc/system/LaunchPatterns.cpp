#include "game/esc/system/LaunchPatterns.h"

#include "engine/Log.h"
#include "game/prefab/bullet/ExplodePrefab.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"
#include "game/prefab/bullet/LaserPrefab.h"
#include "game/prefab/bullet/PrefabFactory.h"
#include "game/prefab/bullet/SectorBulletPrefab.h"
#include "game/utility/SceneRoots.h"

namespace LaunchPatterns {
namespace {

using component::Launcher;

constexpr size_t KeptVolleys = 5;
// A spread of at least this width is a ring, whose first bullet flies in the aimed direction.
constexpr float RingWidth = 1.8f * Pi;
constexpr int OneStrike = 0, ThrownFan = 1;

Vec2 Origin(const Launcher& launcherC) { return launcherC.world->Get() + launcherC.offset; }

Vec2 Muzzle(const Launcher& launcherC) { return Origin(launcherC) + Vec2::fromAngle(launcherC.rad) * launcherC.muzzle; }

// The angle between neighbors, if the first and the last are at the ends of the arc.
float StepOver(float arc, int number) { return number > 1 ? arc / (number - 1) : 0; }

int NewVolley(Launcher& launcherC) {
    if (launcherC.group.size() >= KeptVolleys) launcherC.group.erase(launcherC.group.begin());
    launcherC.group.push_back({.id = ++launcherC.groupId});
    return launcherC.groupId;
}

// `beside` is the bullet's offset from the middle of its volley.
void Launch(const std::shared_ptr<BaseBulletPrefab>& bullet, Launcher& launcherC, Vec2 at, float rad, int group = 0,
            Vec2 beside = {}) {
    bullet->SetGroup(group);
    bullet->SetLauncher(launcherC);
    bullet->GetComponent<component::Bullet>()->rise += beside;
    bullet->SetStart(at.x, at.y, rad);
    G_Utility::AddPrefabToRoot(bullet);
}

std::shared_ptr<BaseBulletPrefab> Linear() { return PrefabFactory::CreateBulletPrefab(G_COMPONENT_TYPES::BULLET); }

void LaunchLine(Launcher& launcherC, const LauncherLine& line) {
    const float rad = launcherC.rad + line.rad;
    if (line.lineCount < 1) return logInfo("CreateLine(entity) fail! lineCount: {}", line.lineCount);
    if (line.lineCount == 1) return Launch(Linear(), launcherC, Muzzle(launcherC), rad);
    // Without a muzzle distance all bullets start from one point.
    const float space = launcherC.muzzle == 0 ? 0 : line.space;
    for (int i = 0; i < line.lineCount; ++i) {
        const Vec2 beside = Vec2{0, (i - (line.lineCount - 1) / 2.f) * space}.rotated(rad);
        const Vec2 middle = Origin(launcherC) + Vec2::fromAngle(rad) * launcherC.muzzle;
        Launch(Linear(), launcherC, middle + beside, rad, 0, beside);
    }
}

void Strike(Launcher& launcherC, Vec2 start, std::optional<Vec2> end) {
    const auto bullet = FixedBulletPrefab::Create();
    bullet->SetStartPoint(start.x, start.y);
    if (end) bullet->SetEndPoint(end->x, end->y);
    bullet->SetLauncher(launcherC);
    G_Utility::AddPrefabToRoot(bullet);
}

} // namespace

void CreateSpread(const Entity& entity, Launcher& launcherC) {
    const auto* spreadC = entity.GetEnabled<component::SpreadLauncher>();
    if (!spreadC) return;
    const float width = spreadC->rad == 0 ? 2 * Pi : spreadC->rad;
    const bool isFan = width < RingWidth && spreadC->number != 1;
    const float first = isFan ? launcherC.rad - width / 2 - spreadC->offsetRad : launcherC.rad;
    const int group = spreadC->group ? NewVolley(launcherC) : 0;
    for (int i = 0; i < spreadC->number; ++i) {
        const float rad = first + i * StepOver(width, spreadC->number);
        Launch(Linear(), launcherC, Muzzle(launcherC) + Vec2::fromAngle(rad) * spreadC->start, rad, group);
    }
}

void CreateLine(const Entity& entity, Launcher& launcherC) {
    const auto* linesC = entity.GetEnabled<component::LineLauncher>();
    if (!linesC) return;
    for (const LauncherLine& line : linesC->lineArray) LaunchLine(launcherC, line);
}

void CreateRing(const Entity& entity, Launcher& launcherC) {
    auto* ringC = entity.GetEnabled<component::AnnularLauncher>();
    if (!ringC) return;
    std::vector<Weak<BaseBulletPrefab>> volley;
    for (int i = 0; i < ringC->number; ++i) {
        const float angle = ringC->offsetRad + i * StepOver(ringC->rad * 2 * Pi, ringC->number);
        const auto bullet = Linear();
        auto& orbitC = EntityManager::GetOrAddComponent<component::Annular>(bullet->Entity());
        orbitC.r = ringC->r;
        orbitC.c = 2 * Pi * ringC->r;
        orbitC.temp = angle * ringC->r;
        orbitC.pointC = launcherC.world;
        orbitC.offset = launcherC.offset;
        orbitC.moveRadOffset = ringC->moveRadOffset;
        Launch(bullet, launcherC, Origin(launcherC) + Vec2::fromAngle(angle) * ringC->r, 0);
        volley.emplace_back(bullet);
    }
    ringC->bulletArray.push_back(std::move(volley));
}

void CreateSectors(const Entity& entity, Launcher& launcherC) {
    const auto* sectorsC = entity.Get<component::SectorSpreadLauncher>();
    if (!sectorsC) return;
    const float first = launcherC.rad - sectorsC->rad / 2 - sectorsC->offsetRad;
    const int group = sectorsC->group ? NewVolley(launcherC) : 0;
    for (int i = 0; i < sectorsC->number; ++i) {
        const float rad = first + i * sectorsC->rad / sectorsC->number;
        Launch(SectorBulletPrefab::Create(), launcherC, Origin(launcherC), rad, group);
    }
}

void CreateFixed(const Entity& entity, Launcher& launcherC) {
    const auto* fixedC = entity.Get<component::FixedLauncher>();
    if (!fixedC) return;
    const Vec2 point = launcherC.world->Get();
    if (fixedC->moveType == OneStrike) {
        return launcherC.targetPos ? Strike(launcherC, *launcherC.targetPos, point) : Strike(launcherC, point, {});
    }
    if (fixedC->moveType != ThrownFan) return;
    for (int i = 0; i < fixedC->spreadCount; ++i) {
        const float rad = launcherC.rad + (i - (fixedC->spreadCount - 1) / 2.f) * toRadians(fixedC->spreadAngle);
        Strike(launcherC, point, point + Vec2::fromAngle(rad) * launcherC.throwDistance);
    }
}

void CreateChop(Launcher& launcherC) {
    Launch(PrefabFactory::CreateBulletPrefab(G_COMPONENT_TYPES::CHOP), launcherC, Muzzle(launcherC), launcherC.rad);
}

void CreateExplode(Launcher& launcherC) { Launch(ExplodePrefab::Create(), launcherC, launcherC.world->Get(), 0); }

void CreateLaser(Launcher& launcherC) {
    const auto laser = LaserPrefab::Create();
    laser->SetLauncher(launcherC);
    laser->SetPos(launcherC.world->x, launcherC.world->y);
    G_Utility::AddPrefabToRoot(laser);
}

} // namespace LaunchPatterns
