#include "game/prefab/body_d/BodyDefined2.h"

namespace G_BodyDefined {

using enum ContactBitmask;

int GetGroup(ContactBitmask kind) {
    switch (kind) {
        case Bullet_Hero:
        case Bullet_Enemy:
        case Battle_Bullet_Enemy:
        case Bullet_HeroNoWall:
        case Bullet_EnemyNoWall:
            return static_cast<int>(Group::Bullet);
        case Rivers:
            return static_cast<int>(Group::Wall);
        default:
            return static_cast<int>(kind);
    }
}

uint32_t GetLayers(ContactBitmask kind) {
    static constexpr std::pair<ContactBitmask, uint32_t> Layers[] = {
        {Wall, 1},
        {Rivers, 2},
        {MapTrigger, 4},
        {BrawlerTrigger, 4},
        {Hero, 8},
        {Enemy, 16},
        {Bullet_Hero, 49},
        {Bullet_HeroNoWall, 144},
        {Bullet_Enemy, 73},
        {Battle_Bullet_Enemy, 89},
        {Bullet_EnemyNoWall, 264},
    };
    for (const auto& [listed, layers] : Layers) {
        if (listed == kind) return layers;
    }
    return 0;
}

std::optional<BodyInfo> GetBodyInfo(uint32_t bodyType) {
    if (bodyType == BodyTypes::Hero) return BodyInfo{bodyType, Hero, Bullet_Hero, Bullet_HeroNoWall};
    if (bodyType == BodyTypes::Enemy) return BodyInfo{bodyType, Enemy, Bullet_Enemy, Bullet_EnemyNoWall};
    return std::nullopt;
}

std::optional<BodyInfo> GetBattleBodyInfo(uint32_t bodyType) {
    std::optional<BodyInfo> info = GetBodyInfo(bodyType);
    if (bodyType == BodyTypes::Enemy) info->bulletContact = Battle_Bullet_Enemy;
    return info;
}

} // namespace G_BodyDefined
