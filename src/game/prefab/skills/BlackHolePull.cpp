#include "game/prefab/skills/BlackHolePull.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace {

float pullAt(float distance, float speed) {
    constexpr float Reach = 1000;
    return distance < Reach ? speed / std::max(0.75f, 1.5f * distance / Reach) : speed;
}

} // namespace

void BlackHolePull::Update(const BrawlerData& caster, component::Point& point, float radius, float speed) {
    for (const component::Brawler& brawlerC : EntityManager::GetComponentArray<component::Brawler>()) {
        ::Entity& brawler = *brawlerC.Entity();
        const auto* placeC = brawler.Get<component::Point>();
        if (!placeC || !brawlerC.data || !BodyDefined::IsHostile(caster.BodyInfo(), brawlerC.data->BodyInfo()))
            continue;
        auto* pullC = brawler.Get<component::BlackHole>();
        if (!pullC) {
            pullC = &EntityManager::AddComponent<component::BlackHole>(brawler);
            pullC->point = &point;
            pullC->radius = radius;
            _caught.emplace_back(&brawler);
        }
        pullC->speed = pullAt(placeC->Get().distanceTo(pullC->point->Get()), speed);
    }
}

void BlackHolePull::End() {
    for (const Ref<::Entity>& brawler : std::exchange(_caught, {})) {
        EntityManager::RemoveComponent<component::BlackHole>(*brawler);
    }
}
