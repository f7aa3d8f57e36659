#include "game/esc/system/BulletContactSystem.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Random.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/buff/BloodSuckingEffect.h"
#include "game/prefab/bullet/FixedBulletPrefab.h"
#include "game/prefab/bullet/PrefabFactory.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int LifeStealEffect = 1;

const component::Bullet& ShotOf(const BaseBulletPrefab& bullet) { return *bullet.GetComponent<component::Bullet>(); }

Vec2 PointOf(const BaseBulletPrefab& bullet) { return bullet.GetComponent<component::Point>()->Get(); }

void DamageArea(Debug_Hit& hit, const BaseBulletPrefab& bullet, const BrawlerData& victim) {
    const auto* areaC = bullet.GetComponent<component::DamageArea>();
    const float range = bullet.Range();
    if (!areaC || (areaC->left == 0 && areaC->right == 0) || range == 0 || !bullet.StartPoint()) return;
    const float distance = bullet.StartPoint()->distanceTo(victim.Point() + Vec2{0, victim.BodySize().height / 2});
    if (areaC->left > 0) {
        if (distance < range * (1 - areaC->left)) return;
        hit.distance = 1;
    }
    if (areaC->right > 0 && areaC->right < 1 && distance > range * areaC->right) return;
    hit.buffType = areaC->id;
}

Debug_Hit CreateHitEvent(const component::Bullet& shot, int64_t victimId) {
    return {.hitBrawler = victimId,
            .shootBrawler = shot.shootBrawler,
            .launcher = shot.launcher,
            .powerId = shot.powerId,
            .hitType = shot.hitType,
            .buffType = shot.buffType.list.empty() ? shot.buffType.id.value_or(0) : 0};
}

void TellHit(const BaseBulletPrefab& bullet, const HitBrawlerData& victim) {
    const component::Bullet& shot = ShotOf(bullet);
    Debug_Hit plain = CreateHitEvent(shot, victim.id);
    if (victim.component->data) DamageArea(plain, bullet, *victim.component->data);
    if (shot.buffType.list.empty()) return EventManager::dispatchEvent(plain);

    for (const HitBuffs::Entry& entry : shot.buffType.list) {
        if (entry.probability < 100 && Random::between(1, 100) > entry.probability) continue;
        Debug_Hit hit = plain;
        if (entry.id != 0) {
            hit.hitType = entry.hitType;
            hit.buffType = entry.id;
            hit.distance = 0;
        }
        EventManager::dispatchEvent(hit);
    }
}

// For a bullet that bounces off a brawler: the next bullet looks like its parent, passes through that brawler, and
// doesn't bounce again.
Ref<component::Launcher> EjectionLauncher(const component::Bullet& parent, int64_t ignore) {
    const auto data = std::make_shared<BulletData>(*parent.data);
    std::erase_if(data->componentArray, [](const auto& entry) { return entry.type == G_COMPONENT_TYPES::EJECTION; });
    data->componentArray.push_back({.type = G_COMPONENT_TYPES::BULLET_IGNORE, .ignore = ignore});
    const auto launcherC = EntityManager::Make<component::Launcher>();
    launcherC->brawlerId = parent.shootBrawler;
    launcherC->launcherId = parent.launcher;
    launcherC->contactInfo = parent.contactInfo;
    launcherC->rise = parent.rise;
    launcherC->data = data;
    return launcherC;
}

void AddEjectionChild(const BaseBulletPrefab& parent, int64_t ignore, Vec2 target) {
    const auto launcherC = EjectionLauncher(ShotOf(parent), ignore);
    if (launcherC->data->type == G_ELEMENT_TYPES::Bullet) {
        const Vec2 from = PointOf(parent);
        const auto child = PrefabFactory::CreateBulletPrefab(G_COMPONENT_TYPES::BULLET);
        child->SetLauncher(*launcherC);
        child->SetStart(from.x, from.y, (target - from).angle());
        G_Utility::AddPrefabToRoot(child);
    } else if (launcherC->data->type == G_ELEMENT_TYPES::FixedBullet) {
        const auto child = FixedBulletPrefab::Create();
        child->SetStartPoint(target.x, target.y);
        child->SetLauncher(*launcherC);
        G_Utility::AddPrefabToRoot(child);
    }
}

void Ejection(const BaseBulletPrefab& bullet, const HitBrawlerData& victim) {
    auto* ejectionC = bullet.GetComponent<component::Ejection>();
    if (!ejectionC || std::ranges::count(ejectionC->hitArray, victim.id) > 0) return;
    const component::Brawler* next = G_LauncherModule::FindNearOtherTarget(*victim.component, ejectionC->range);
    if (!next || std::ranges::count(ejectionC->hitArray, next->userId) > 0) return;
    ejectionC->hitArray.push_back(next->userId);
    AddEjectionChild(bullet, victim.id, next->data->Point());
}

void SkillEffect(const BaseBulletPrefab& bullet) {
    const int64_t shooterId = ShotOf(bullet).shootBrawler;
    const Entity* shooter = EntityManager::GetBrawlerEntity(shooterId);
    const BrawlerData* data = shooter ? shooter->Get<component::Brawler>()->data.get() : nullptr;
    if (!data || data->HitEffect() != LifeStealEffect) return;
    const auto orb = BloodSuckingEffect::Create();
    orb->SetPoint(PointOf(bullet));
    orb->SetTarget(shooterId, shooter->Get<component::Point>());
    G_Utility::AddPrefabToRoot(orb);
}

} // namespace

void BulletContactSystem::OnBrawler(const ContactRecord& record, BaseBulletPrefab& bullet) {
    Hit(record, bullet);
    Ejection(bullet, *record.brawler);
    SkillEffect(bullet);
}

void BulletContactSystem::Hit(const ContactRecord& record, BaseBulletPrefab& bullet) {
    const HitBrawlerData& victim = *record.brawler;
    if (InBulletGroup(bullet, victim.id)) return;
    const auto* ignoreC = bullet.GetComponent<component::BulletIgnore>();
    const bool hits = !ignoreC || ignoreC->ignore != victim.id;
    Impact(record, bullet, ignoreC ? hits : !bullet.GetComponent<component::Through>());
    if (hits) TellHit(bullet, victim);
}
