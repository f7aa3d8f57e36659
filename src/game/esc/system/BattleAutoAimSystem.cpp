#include "game/esc/system/BattleAutoAimSystem.h"

#include "game/GameConfig.h"
#include "game/battle/GunManager.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/body/BodyDefined.h"

namespace {

constexpr Vec2 AboveTheFeet{0, 20};

bool IsInSight(const Entity& entity) {
    using enum AllStateIndex;
    const auto* stateC = entity.Get<component::StateSender>();
    if (!stateC || !stateC->HasState(ViewShow)) return false;
    if (stateC->HasState(Dead) || stateC->HasState(Invisibility) || stateC->HasState(Transform)) return false;
    return !stateC->HasState(InGrass) || stateC->HasState(GrassAction) || stateC->HasState(InView);
}

std::optional<BodyInfo> SideOf(const Entity& entity) {
    const auto* bodyC = entity.Get<component::Body>();
    return bodyC ? BodyDefined::GetBodyInfo(bodyC->type) : std::nullopt;
}

// Measured from the gun, so that the bullets pass through the target.
float AngleFromGun(const Entity& entity, Vec2 target) {
    const auto* guns = entity.Get<GunManager>();
    const Entity* gun = guns ? guns->GunEntity() : nullptr;
    const Vec2 offset = gun ? gun->Get<component::Launcher>()->offset : AboveTheFeet;
    return (target - entity.Get<component::Point>()->Get() - offset).angle();
}

} // namespace

std::optional<Vec2> BattleAutoAimSystem::NearestEnemy(const component::Brawler& searcher, Vec2 from,
                                                      std::optional<float> range) {
    const std::optional<BodyInfo> side = SideOf(*searcher.Entity());
    std::optional<Vec2> nearest;
    for (const auto& candidate : EntityManager::GetComponentArray<component::Brawler>()) {
        const Entity& entity = *candidate.Entity();
        if (candidate.userId == searcher.userId || !IsInSight(entity)) continue;
        const auto* pointC = entity.Get<component::Point>();
        if (!pointC || !BodyDefined::IsHostile(SideOf(entity), side)) continue;
        if (!nearest || (pointC->Get() - from).lengthSquared() < (*nearest - from).lengthSquared())
            nearest = pointC->Get();
    }
    return nearest && nearest->distanceTo(from) <= range.value_or(G_GAME_CONFIG::VIEW().width / 2) ? nearest
                                                                                                   : std::nullopt;
}

void BattleAutoAimSystem::Aim(component::AutoAim& aimC) {
    if (aimC.isAuto && aimC.handTarget) {
        aimC.sendTarget.reset();
        aimC.rad = AngleFromGun(*aimC.Entity(), *aimC.handTarget);
        return;
    }
    if (!aimC.isCanAuto || !aimC.isAuto) return;
    const auto* brawlerC = aimC.Entity()->Get<component::Brawler>();
    const auto* pointC = aimC.Entity()->Get<component::Point>();
    const std::optional<Vec2> enemy = brawlerC && pointC ? NearestEnemy(*brawlerC, pointC->Get()) : std::nullopt;
    aimC.sendTarget = enemy ? std::optional(*enemy + AboveTheFeet) : std::nullopt;
    aimC.rad = enemy ? std::optional((*aimC.sendTarget - pointC->Get()).angle()) : std::nullopt;
}

void BattleAutoAimSystem::OnUpdate(float, float) {
    for (auto& aimC : EntityManager::GetComponentArray<component::AutoAim>()) Aim(aimC);
}
