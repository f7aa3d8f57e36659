#include "app/belongings/Dances.h"

#include "app/layer/skin/data/SkinDefinition.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Find.h"
#include "game/ui/shop/ShopDefined.h"

namespace Dances {
namespace {

void putInUse(record::UserRoleInfo& hero, int danceId) {
    auto& dances = hero.ownAnimations;
    if (findIn(dances, danceId, &record::RoleAnimation::animation)) return;
    const auto isUsing = [](const record::RoleAnimation& dance) { return dance.isUsing == 1; };
    if (std::ranges::count_if(dances, isUsing) >= SkinDefinition::ActionMax)
        std::ranges::find_if(dances, isUsing)->isUsing = 0;
    dances.push_back({.animation = danceId, .isPrivate = ShopDefined::BrawlerDance(danceId).has_value(), .isUsing = 1});
    CG_SAVE_ROLE_ANIMATION saved{.roleId = hero.itemId};
    for (const record::RoleAnimation& dance : dances) {
        if (isUsing(dance)) saved.animations.push_back(dance.animation);
    }
    SendCG_SAVE_ROLE_ANIMATION(saved);
}

} // namespace

void Own(int danceId) {
    const std::optional<int> owner = ShopDefined::BrawlerDance(danceId);
    for (record::UserRoleInfo& hero : DataManager::roleList().roleList) {
        if (!owner || hero.itemId == *owner) putInUse(hero, danceId);
    }
}

} // namespace Dances
