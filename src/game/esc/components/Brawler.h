// The components that say who a brawler is.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/esc/Component.h"

class BattleBrawlerData;
class BrawlerBuff;
class BrawlerData;

namespace component {

struct Brawler : ComponentOf<G_COMPONENT_TYPES::BRAWLER> {
    // In a dungeon and on the hub. The data mustn't hold a Ref to this component in turn.
    std::shared_ptr<BrawlerData> data;
    int64_t userId = 0; // players above 0, monsters and robots below; set it together with `data`
    // In battle.
    std::shared_ptr<BattleBrawlerData> battleData;
    int type = 0; // 1 own, 2 partner, 3 enemy
    std::string name;
    int heroId = 0;
};

struct Body : ComponentOf<G_COMPONENT_TYPES::BODY> {
    explicit Body(uint32_t category) : type(category) {}
    uint32_t type; // one of BodyCategoryTypes
};

struct Buff : ComponentOf<G_COMPONENT_TYPES::BUFF> {
    std::vector<std::shared_ptr<BrawlerBuff>> array;
};

struct Kill : ComponentOf<G_COMPONENT_TYPES::KILL_DATA> {
    int number = 0;
};

// The local player in battle.
struct SelfTag : ComponentOf<G_COMPONENT_TYPES::SELF_TAG> {};

template <G_COMPONENT_TYPES T>
struct UserTag : ComponentOf<T> {
    explicit UserTag(int64_t userId) : userId(userId) {}
    int64_t userId;
};
using PartnerTag = UserTag<G_COMPONENT_TYPES::PARTNER_TAG>;
using EnemyTag = UserTag<G_COMPONENT_TYPES::ENEMY_TAG>;
// A downed player waiting for help.
using Dying = UserTag<G_COMPONENT_TYPES::DYING>;

} // namespace component
