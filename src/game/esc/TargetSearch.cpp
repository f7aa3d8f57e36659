// The searching half of G_LauncherModule.
#include "game/esc/G_LauncherModule.h"

#include "game/GameConfig.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/body/BodyDefined.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace G_LauncherModule {
namespace {

bool IsAdmitted(const BrawlerData& data) {
    using enum AllStateIndex;
    return !data.IsDead() && !data.HasState(DelayShow) && !data.HasState(Hide);
}

bool IsEnemy(const BrawlerData& candidate, const BrawlerData& searcher) {
    return candidate.Id() != searcher.Id() && BodyDefined::IsHostile(candidate.BodyInfo(), searcher.BodyInfo());
}

bool IsComrade(const BrawlerData& candidate, const BrawlerData& searcher) {
    const std::optional<BodyInfo> theirs = candidate.BodyInfo(), own = searcher.BodyInfo();
    return candidate.Id() != searcher.Id() && theirs && own && theirs->brawlerCategory == own->brawlerCategory;
}

component::Brawler* Within(float radius, const std::optional<NearTarget>& nearest) {
    return nearest && nearest->distance <= radius ? nearest->brawlerC : nullptr;
}

std::optional<Vec2> BodyCenter(const component::Brawler& brawlerC) {
    auto* slotC = brawlerC.Entity() ? brawlerC.Entity()->Get<component::Slot>() : nullptr;
    const auto* elementC = slotC ? G_SlotUtility::GetElementComponent(*slotC, G_ELEMENT_TYPES::Brawler) : nullptr;
    const auto* skin = elementC ? elementC->data.As<element::Brawler>() : nullptr;
    if (!skin || skin->modelType == element::Brawler::ParachuteModel) return std::nullopt;
    return brawlerC.data->Point() + Vec2{0, skin->bodySize.height / 2};
}

} // namespace

std::optional<NearTarget> FindNearAttackTarget(const component::Brawler& brawlerC, const ContactTest& IsContact) {
    if (!brawlerC.data) return std::nullopt;
    const Vec2 from = brawlerC.data->Point();
    std::optional<NearTarget> nearest;
    for (auto& candidate : EntityManager::GetComponentArray<component::Brawler>()) {
        if (!candidate.data || !IsAdmitted(*candidate.data) || !IsContact(*candidate.data, *brawlerC.data)) continue;
        const float distance = from.distanceTo(candidate.data->Point());
        if (!nearest || distance < nearest->distance) nearest = {&candidate, distance};
    }
    return nearest;
}

component::Brawler* NearAttackTarget(const component::Brawler& brawlerC, std::optional<float> maxR) {
    return Within(maxR.value_or(G_GAME_CONFIG::VIEW().width / 2), FindNearAttackTarget(brawlerC, IsEnemy));
}

component::Brawler* FindNearOtherTarget(const component::Brawler& brawlerC, float range) {
    return Within(range, FindNearAttackTarget(brawlerC, IsComrade));
}

std::optional<Aim> GetToSelfRad(const component::Brawler& brawlerC, const component::Brawler* targetBrawlerC,
                                Vec2 offset) {
    if (!brawlerC.data || !targetBrawlerC || !targetBrawlerC->data) return std::nullopt;
    const std::optional<Vec2> center = BodyCenter(*targetBrawlerC);
    if (!center) return std::nullopt;
    const Vec2 way = *center - (brawlerC.data->Point() + offset);
    return Aim{way.angle(), way.length()};
}

std::optional<float> NearAttackTargetRad(const component::Brawler& brawlerC) {
    const std::optional<Aim> aim = GetToSelfRad(brawlerC, NearAttackTarget(brawlerC));
    return aim ? std::optional(aim->rad) : std::nullopt;
}

std::optional<Aim> FindAttackTargetRad(const component::Brawler& brawlerC, int64_t targetId, Vec2 offset) {
    const Entity* target = targetId == 0 ? nullptr : EntityManager::GetBrawlerEntity(targetId);
    return GetToSelfRad(brawlerC, target ? target->Get<component::Brawler>() : nullptr, offset);
}

} // namespace G_LauncherModule
