#include "game/prefab/skills/BallRings.h"

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"

namespace {

// The look of the fire ball; ice, thunder and gale follow in this order.
constexpr int FireBallLook = 40;

void layOut(const std::vector<Weak<BaseBulletPrefab>>& ring, const component::AnnularLauncher& ringsC, float startRad) {
    const float step = ringsC.rad * 2 * Pi / static_cast<float>(std::max(ringsC.number - 1, 1));
    for (size_t i = 0; i < ring.size(); ++i) {
        auto* circlingC = ring[i] ? ring[i]->GetComponent<component::Annular>() : nullptr;
        if (circlingC) circlingC->temp = (startRad + static_cast<float>(i) * step) * ringsC.r;
    }
}

} // namespace

int BallRings::LookOf(int ballType) { return FireBallLook + ballType - GrowTypes::FireBall; }

int BallRings::HostileLookOf(int ballType) {
    constexpr int HostileIceBall = 82;
    return ballType == GrowTypes::IceBall ? HostileIceBall : LookOf(ballType);
}

void BallRings::Add(component::Launcher& launcherC, component::AnnularLauncher& ringsC, float rad) {
    const auto& rings = ringsC.bulletArray;
    const float spaceRad = Pi / static_cast<float>(rings.size() + 1);
    for (size_t i = 0; i < rings.size(); ++i) layOut(rings[i], ringsC, static_cast<float>(i) * spaceRad);
    ringsC.offsetRad = static_cast<float>(rings.size()) * spaceRad;
    launcherC.rad = rad;
    launcherC.state = component::Launcher::Requested;
}

void BallRings::Clear(component::Launcher& launcherC, component::AnnularLauncher& ringsC,
                      void (BaseBulletPrefab::*end)()) {
    launcherC.state = component::Launcher::Idle;
    for (const auto& ring : std::exchange(ringsC.bulletArray, {})) {
        for (const Weak<BaseBulletPrefab>& bullet : ring) {
            if (bullet) (bullet.get()->*end)();
        }
    }
}
