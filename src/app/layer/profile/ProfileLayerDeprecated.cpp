#include "app/layer/profile/ProfileLayerDeprecated.h"

#include "app/layer/friends/data/FriendsCellData.h"
#include "app/layer/profile/ProfileCareerPage.h"
#include "app/layer/profile/ProfileMatchesPage.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Actions.h"
#include "game/ui/PageFrame.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"

namespace classic {

ProfileLayer::ProfileLayer(const ProfileInfo& info)
    : ::ProfileLayer(info.user.userId,
                     {std::make_shared<ProfileCardPage>(info), std::make_shared<ProfileCareerPage>(info.user.userId),
                      std::make_shared<ProfileMatchesPage>()}),
      _shownUser(info.user.userId) {
    frame().setBackdrop("bg_layer.png");
}

void ProfileLayer::Show() {
    ::ProfileLayer::Show();
    content().setScale(0.8f);
    content().runAction(Actions::ease(Ease::BackOut, Actions::scaleTo(0.1f, 1)));
}

void ProfileLayer::addFriend(int64_t userId) {
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{userId});
    EventDataStatistics::event("profileLayerAddFriend");
}

void ProfileLayer::chatSelector(int64_t userId) {
    const FriendData* peer = DataManager::getFriendDataById(userId);
    if (!peer) return;
    const auto chat = FriendsCellData::Create(*peer);
    // The profile covers the route's pages.
    G_ViewManager::Pop();
    ViewRoute::current().GoTo("FriendChatLayer", chat);
}

std::shared_ptr<Node> ProfileLayer::getPhotoBtn(const std::string& photo, int64_t userId) const {
    constexpr float Side = 60;
    const auto button = ButtonFactory::touchButton({Side, Side}, [isOther = userId != _shownUser] {
        if (isOther) EventDataStatistics::event("battleLogProfile");
    });
    button->setSwallowTouches(false);
    const auto head = Node::create({Side, Side});
    head->addChild(G_PhotoCache::CreateHead(photo, Side), head->size().center());
    head->addChild(button, head->size().center());
    return head;
}

std::string ProfileLayer::getArchievementByData(int kills, int rank) {
    const bool isWin = rank == 1;
    int code = 0;
    if (kills == 0 && rank > 15) code = 1;
    if (isWin && kills == 0) code = 2;
    if (isWin && kills >= 1 && kills <= 3) code = 3;
    if (kills > 5) code = isWin ? 4 : 5;
    return code ? fmt::format("#oneself_honor_icon_{}.png", code) : "";
}

} // namespace classic
