#include "game/prefab/body/BodyDefined.h"

#include "game/esc/BasePrefab.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/body/HitBrawlerData.h"

namespace Category = BodyCategoryTypes;
namespace Mask = BodyCollisionTypes;

std::optional<BodyInfo> BodyDefined::GetBodyInfo(uint32_t category) {
    if (category == Category::Hero) {
        return BodyInfo{
            Category::Hero,        Mask::Hero, Category::HeroBullet, Mask::HeroBullet, Category::HeroNoWallBullet,
            Mask::HeroNoWallBullet};
    }
    if (category == Category::Enemy) {
        return BodyInfo{
            Category::Enemy,        Mask::Enemy, Category::EnemyBullet, Mask::EnemyBullet, Category::EnemyNoWallBullet,
            Mask::EnemyNoWallBullet};
    }
    return std::nullopt;
}

std::optional<BodyInfo> BodyDefined::GetBattleBodyInfo(uint32_t category) {
    std::optional<BodyInfo> info = GetBodyInfo(category);
    if (category == Category::Enemy) {
        info->bulletCategory = Category::EnemyAllBullet;
        info->bulletContact = Mask::EnemyAllBullet;
    }
    return info;
}

std::optional<HitBrawlerData> BodyDefined::CreateHitBrawlerDataByBody(const Body& body) {
    const BasePrefab* owner = body.Prefab();
    if (body.GetCategory() == Category::Wall || !owner) return std::nullopt;
    auto* brawlerC = owner->GetComponent<component::Brawler>();
    if (!brawlerC) return std::nullopt;
    return HitBrawlerData{brawlerC->userId, &owner->Entity(), brawlerC};
}
