#include "game/ui/main/LobbyReplies.h"

#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/result/main/GoldEggOpenLayer.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/ViewManager.h"

void LobbyReplies::catchUp() { SendCG_MATCHING_STATE(); }

void LobbyReplies::showReward(const GC_GET_REWARD& message) {
    if (message.success == 0) return Toast::show(LocalText(message.msg));
    if (OpenBoxLayer::TypeOf(message.boxId) > 0) return OpenBoxLayer::Open(message.boxId, message);
    showRewards(rewardEntries(message.rewards));
}

void LobbyReplies::showBigBox(const GC_OPEN_BIG_BOX& opened) {
    G_ViewManager::Push(GoldEggOpenLayer::create({opened.curGold, opened.curBoxNum, opened.items}));
}

void LobbyReplies::keepMails(const GC_MAIL_LIST& reply) {
    UserInfo::setMailList(reply.mailList);
    EventManager::dispatchEvent(UPDATA_MAIL_LIST{});
}
