#include "game/ui/dialog/RewardCredit.h"

#include "app/layer/skin/SkinDataManager.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"

void creditRewards(const std::vector<RewardEntry>& rewards, GemCredit gemCredit) {
    int64_t gold = 0;
    int64_t gems = 0;
    int64_t ore = 0;
    for (const RewardEntry& entry : rewards) {
        // A multiplied prize has been shown, and credited, once before.
        const int64_t amount = int64_t{entry.count} * (entry.multiple > 1 ? entry.multiple - 1 : 1);
        switch (entry.itemType) {
            case ItemType::GOLD:
                gold += amount;
                break;
            case ItemType::GEM:
                gems += amount;
                break;
            case ItemType::ORE:
                ore += amount;
                break;
            case ItemType::FUNGIBLE:
                UserInfo::addUserFungible(amount);
                break;
            case ItemType::WEAPONS_PIECE:
                SkinDataManager::getInstance().addSkinChipNumberByRoleId(entry.id, static_cast<int>(amount));
                break;
            default:
                BattleCaDataManager::getInstance().AddItem(entry.itemType, entry.id, static_cast<int>(amount));
        }
    }
    UserInfo::addUserGold(gold);
    UserInfo::addOre(ore);
    if (gemCredit == GemCredit::Added) UserInfo::addUserGem(gems);
}
