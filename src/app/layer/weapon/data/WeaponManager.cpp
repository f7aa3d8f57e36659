#include "app/layer/weapon/data/WeaponManager.h"

#include <algorithm>
#include <map>

#include "app/i18n/i18n.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Clock.h"
#include "engine/Modules.h"

namespace WeaponManager {
namespace {
struct Trials {
    std::map<int, int64_t> until; // in seconds, by weapon
};
} // namespace

std::optional<std::string> getSpriteByUnlockLv(int level) {
    const auto found = std::ranges::find(UnlockLevels, level, &UnlockLevel::level);
    if (found == std::end(UnlockLevels)) return std::nullopt;
    return WeaponPicture(found->weaponId);
}

Experience isExperience(int weaponId) {
    const auto& until = Modules::get<Trials>().until;
    const auto trial = until.find(weaponId);
    return {trial != until.end() && trial->second > Clock::nowSeconds(), i18n::getWeaponInfo(weaponId).name};
}

void noteExperience(const GC_WEAPON_EXPERIENCE& trial) {
    Modules::get<Trials>().until[trial.weaponId] = Clock::nowSeconds() + trial.limitTime;
}

} // namespace WeaponManager
