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
    const auto isUsing = [](const record::RoleAnimation& dance) { return dance.isUsing == 1; };
    record::RoleAnimation* owned = findIn(dances, danceId, &record::RoleAnimation::animation);
    if (owned && isUsing(*owned)) return;
    if (std::ranges::count_if(dances, isUsing) >= SkinDefinition::ActionMax)
        std::ranges::find_if(dances, isUsing)->isUsing = 0;
    if (!owned) {
        dances.push_back({.animation = danceId, .isPrivate = ShopDefined::BrawlerDance(danceId).has_value()});
        owned = &dances.back();
    }
    owned->isUsing = 1;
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

void KeepChoice(const std::vector<record::UserRoleInfo>& before) {
    for (record::UserRoleInfo& hero : DataManager::roleList().roleList) {
        const auto* known = findIn(before, hero.itemId, &record::UserRoleInfo::itemId);
        if (!known || known->ownAnimations.empty()) continue;
        std::vector<int> missing;
        for (const record::RoleAnimation& dance : hero.ownAnimations) {
            const auto* old = findIn(known->ownAnimations, dance.animation, &record::RoleAnimation::animation);
            if (dance.isUsing != 1 && (!old || old->isUsing == 1)) missing.push_back(dance.animation);
        }
        for (const int dance : missing) putInUse(hero, dance);
    }
}

} // namespace Dances
