#include "app/layer/weapon/data/WeaponManager.h"

#include <map>

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "game/Enums.h"

namespace WeaponManager {
namespace {
struct Trials {
    std::map<int, int64_t> until; // in seconds, by weapon
};
} // namespace

std::vector<std::shared_ptr<WeaponRow>> newLockWeaponList(int level) {
    std::vector<std::shared_ptr<WeaponRow>> unlocked;
    for (const auto& [id, weapon] : DataManager::weaponTable()) {
        if (weapon->openLevel > 0 && weapon->openLevel == level) unlocked.push_back(weapon);
    }
    return unlocked;
}

std::optional<std::string> getSpriteByUnlockLv(int level) {
    const auto unlocked = newLockWeaponList(level);
    if (unlocked.empty()) return std::nullopt;
    return WeaponPicture(unlocked.front()->id);
}

Experience isExperience(int weaponId) {
    const auto& until = Modules::get<Trials>().until;
    const auto trial = until.find(weaponId);
    return {trial != until.end() && trial->second > Clock::nowSeconds(), i18n::getWeaponInfo(weaponId).name};
}

void noteExperience(const GC_WEAPON_EXPERIENCE& trial) {
    Modules::get<Trials>().until[trial.weaponId] = Clock::nowSeconds() + trial.limitTime;
}

void buyWeapon(const WeaponRow& weapon) {
    const CG_BUY_ROLE_ITEM request{.itemId = weapon.id, .itemType = ItemType::WEAPON, .number = 1};
    askServer<GC_BUY_ROLE_ITEM>(request, [](const GC_BUY_ROLE_ITEM& reply) {
        if (reply.errCode != 0) Toast::show(LocalText(reply.errMsg));
    });
}

} // namespace WeaponManager
