#include "game/ui/main/LobbyReplies.h"

#include "app/events/InventoryEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/result/main/GoldEggOpenLayer.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/dialog/RewardCredit.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Globe.h"

void LobbyReplies::catchUp() {
    SendCG_MATCHING_STATE();
    SendCG_GET_PLAYER_INFO();
    if (auto* equipment = Globe::get<EquipModule>()) equipment->GetList();
}

void LobbyReplies::showReward(const GC_GET_REWARD& message) {
    if (message.success == 0) return Toast::show(LocalText(message.msg));
    showRewards(rewardEntries(message.rewards));
    keepPurse(message.currentGold, message.currentGems);
}

void LobbyReplies::showBigBox(const GC_OPEN_BIG_BOX& opened) {
    creditRewards(rewardEntries(opened.items));
    keepPurse(opened.curGold, opened.curGems);
    G_ViewManager::Push(GoldEggOpenLayer::create({opened.curGold, opened.curBoxNum, opened.items}));
}

// These are totals; 0 may only mean that the reply doesn't tell.
void LobbyReplies::keepPurse(int64_t gold, int64_t gems) {
    if (gold > 0) UserInfo::setUserGold(gold);
    if (gems > 0) UserInfo::setUserGem(gems);
}

// The first list brings the parachutes and flags; later ones only the roles.
void LobbyReplies::keepRoles(const GC_ROLE_LIST& reply) {
    GC_ROLE_LIST& kept = DataManager::roleList();
    if (!kept.roleList.empty()) {
        kept.roleList = reply.roleList;
        return;
    }
    kept = reply;
    SkinDataManager::getInstance();
    EventManager::dispatchEvent(CHECK_SKIN_RED{});
}

void LobbyReplies::keepMails(const GC_MAIL_LIST& reply) {
    UserInfo::setMailList(reply.mailList);
    EventManager::dispatchEvent(UPDATA_MAIL_LIST{});
}
