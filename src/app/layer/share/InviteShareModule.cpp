#include "app/layer/share/InviteShareModule.h"

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/share/InviteShareLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/scenes/MainScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "game/Enums.h"
#include "game/debug/Fixtures.h"
#include "varogame/Globe.h"

namespace {
// The box fields make the older lobby show the gold as a card, and the village in a dialog.
GC_GET_REWARD shareReward(int gold) {
    const bool isOlderLobby = Globe::get<classic::MainScene>() != nullptr;
    return {.success = 1,
            .boxType = isOlderLobby,
            .boxId = isOlderLobby,
            .currentGold = UserInfo::getUserGold(),
            .currentGems = UserInfo::getUserGem(),
            .currentFungible = UserInfo::getUserFungible(),
            .rewards = {{.id = ItemType::GOLD, .itemType = ItemType::GOLD, .count = gold}}};
}
} // namespace

void InviteShareItemListData::setSource(const std::vector<record::EventReward>& groups, int now) {
    list.clear();
    for (const record::EventReward& group : groups) {
        for (const record::BoxItem& gift : group.items) list.emplace_back(gift, now);
    }
}

InviteShareManager::InviteShareManager() {
    _replies += EventManager::addEventListener<GC_GET_SHARE_INFO>(this, &InviteShareManager::receiveDataList);
    _replies += EventManager::addEventListener<GC_DAILY_SHARE>(this, &InviteShareManager::receiveShare);
    _replies += EventManager::addEventListener<ASK_ANEW>([] { SendCG_GET_SHARE_INFO(); });
}

void InviteShareManager::sendPlullItems() {
    _isOpen = false;
    SendCG_GET_SHARE_INFO();
}

void InviteShareManager::open() {
    _isOpen = true;
    SendCG_GET_SHARE_INFO();
}

void InviteShareManager::sendDailyShare() { NetworkManager::sendAsyncMessage(CG_DAILY_SHARE{}); }

void InviteShareManager::receiveDataList(const GC_GET_SHARE_INFO& info) {
    _shareGold = info.shareGold;
    _shareCount = info.shareCount;
    _fightRewards.setSource(info.fightRewards, info.fightShare);
    _registRewards.setSource(info.registRewards, info.registShare);
    if (std::exchange(_isOpen, false)) return InviteShareLayer::create()->popup();
    if (!DataManager::isForceCloseInviteRed()) EventManager::dispatchEvent(SHOW_MAIN_RED{.type = "invite"});
}

void InviteShareManager::receiveShare(const GC_DAILY_SHARE& reply) {
    if (_shareCount++ > 0) return;
    EventManager::dispatchEvent(SHOW_MAIN_RED{.type = "invite"});
    if (reply.gold <= 0) return;
    const GC_GET_REWARD reward = shareReward(reply.gold);
    EventManager::dispatchEvent(SHOW_REWARD{&reward});
}

void InviteShareManager::debug() {
    if (const auto info = Fixtures::get<GC_GET_SHARE_INFO>("weapon/inviteShare.json")) receiveDataList(*info);
}

InviteShareManager& GetInviteShareInstance() { return Modules::get<InviteShareManager>(); }
