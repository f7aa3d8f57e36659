#include "game/prefab/launcher/ThrownLauncherPrefab.h"

#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr float SightRadius = 100;
}

void ThrownLauncherPrefab::_UpdateRad() {
    component::Launcher& launcherC = *LauncherComponent();
    if (launcherC.state != component::Launcher::Idle) return;
    const std::optional<Vec2> hand = HandTarget();
    const float rad = hand ? DirectionOf(*hand - launcherC.world->Get()) : MoveRad();
    if (std::exchange(launcherC.rad, rad) == rad || std::exchange(_facedRad, rad) == rad) return;
    Face(rad);
    SetFlippedX(std::cos(rad) <= 0);
}

void ThrownLauncherPrefab::_OnAttack() {
    if (HandTarget()) _UpdateRad();
    _AutoSight();
    BaseLauncherPrefab::_OnAttack();
    BulletAudioEffectFactory::PlayEffect(Id());
}

void ThrownLauncherPrefab::_AutoSight() {
    component::Launcher& launcherC = *LauncherComponent();
    const float range = G_Utility::ParseRandom(launcherC.data->range);
    launcherC.throwDistance = range;
    const std::optional<Vec2> point = SightedPoint(range);
    if (!point) return;
    const Vec2 way = *point - launcherC.world->Get();
    launcherC.rad = DirectionOf(way);
    launcherC.throwDistance = std::min(way.length(), range);
}

std::optional<Vec2> ThrownLauncherPrefab::SightedPoint(float range) const {
    if (const std::optional<Vec2> hand = HandTarget()) return hand;
    const float radius = std::max(range + SightRadius, G_GAME_CONFIG::VIEW().width);
    const component::Brawler* target = G_LauncherModule::NearAttackTarget(*Owner().Get<component::Brawler>(), radius);
    if (!target) return std::nullopt;
    return target->Entity()->Get<component::Point>()->Get();
}
