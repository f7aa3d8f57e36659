#include "app/layer/friends/FriendsCell.h"

#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/GameDefined.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/Question.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ProfileView.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr float HeadSide = 94;
constexpr float NameX = HeadSide + 14;
constexpr Size AnswerSize{165, 67};
constexpr Size InviteSize{150, 67};
constexpr float DeleteX = 866, ChatX = 782, InviteX = 661, AcceptX = 824, IgnoreX = 650;
constexpr double InvitationPause = 5;

// Seconds until that friend can be invited again.
float pauseOf(int64_t friendId) {
    const FriendData* known = DataManager::getFriendDataById(friendId);
    return known ? static_cast<float>(known->cutdownTime + InvitationPause - Clock::now()) : 0;
}

} // namespace

FriendsCell::FriendsCell() {
    using namespace ButtonFactory;
    initNode(NineSlice::create("#friend_bg1.png", CellSize));
    setActionType(ActionType::None);
    registerControlEventHandler([this] { Popup::Enqueue(ProfileView::Create(_data->getId())); });
    _photo = addChild(G_PhotoCache::CreateHead({}, HeadSide), Vec2{HeadSide / 2, CellSize.height / 2});
    _name = addChild(label({}, {25}, InviteX - InviteSize.width / 2 - 12 - NameX),
                     {.at = Vec2{NameX, CellSize.height / 2}, .anchor = Anchor::Left});

    deleteButton = _AddButton(pictureButton("#fl_btnsp_delete2.png", [this] { _Delete(); }), DeleteX, "deleteFriend");
    const auto chat = [this] { ViewRoute::current().GoTo("FriendChatLayer", _data); };
    chatButton = _AddButton(pictureButton("#friends_chat.png", chat), ChatX, "chatFriend");
    chatButtonRed = chatButton->addChild(Sprite::create("#main_ui_new.png"), pinTo(*chatButton, Anchor::TopRight));
    _inviteButton = _AddButton(createNormalBlueLabelButton(
                                   InviteSize, "invite", [this] { _Invite(); }, 24),
                               InviteX, "inviteFriend");
    acceptBtn = _AddButton(createNormalYellowLabelButton(
                               AnswerSize, "接受", [this] { _Answer(true); }, 26),
                           AcceptX, "acceptFriend");
    ignoreButton = _AddButton(createNormalRedLabelButton(
                                  AnswerSize, "忽略", [this] { _Answer(false); }, 26),
                              IgnoreX, "ignoreFriend");
    _team = MainViewModule::get().Team().OnChanged([this] { _ShowInvite(); });
}

std::shared_ptr<UIButton> FriendsCell::_AddButton(std::shared_ptr<UIButton> button, float x, std::string_view name) {
    return addChild(std::move(button), {.at = Vec2{x, CellSize.height / 2}, .name = name});
}

void FriendsCell::SetUI(const std::shared_ptr<FriendsCellData>& record) {
    _data = record;
    const bool isFriend = FriendsDataManager::getInstance().getModle() == FriendsDataManager::FriendList;
    for (const auto& button : {deleteButton, chatButton}) button->setVisible(isFriend);
    for (const auto& button : {acceptBtn, ignoreButton}) button->setVisible(!isFriend);
    _name->setStringByKey(ReadyText(record->getName()));
    _photo->SetUrl(record->getPhoto());
    _photo->EnableGray(record->getState() == FriendsCellData::Offline);
    _unread = record->unreadNum.watch([this](int count) { chatButtonRed->setVisible(count > 0); });
    _ShowInvite();
}

void FriendsCell::_ShowInvite() {
    if (!_data) return;
    stopAllActions();
    const bool isFriend = FriendsDataManager::getInstance().getModle() == FriendsDataManager::FriendList;
    _inviteButton->setVisible(isFriend && _data->getState() == FriendsCellData::Free &&
                              !MainViewModule::get().Team().GetTeammate());
    const float pause = pauseOf(_data->getId());
    _inviteButton->setMyString(pause <= 0 ? "invite" : "InvitationSent");
    if (pause > 0) after(pause, [this] { _ShowInvite(); });
}

void FriendsCell::_Invite() {
    // The button stays enabled, because a disabled one would let the tap through to the row.
    if (pauseOf(_data->getId()) > 0) return;
    NetworkManager::sendEachMessage(
        CG_INVITE_PLAYER_MATCH{.userId = _data->getId(), .gameType = G_GameDefined::GameTypes::M_Dungeon});
    if (FriendData* known = DataManager::getFriendDataById(_data->getId())) known->cutdownTime = Clock::now();
    _ShowInvite();
}

void FriendsCell::_Delete() const {
    const auto onYes = [friendId = _data->getId()] { FriendsDataManager::getInstance().deleteFriend(friendId); };
    askPlayer({.text = "DeleteFriendAlert", .onYes = onYes, .title = "DeleteFriend", .yes = "确认"});
}

void FriendsCell::_Answer(bool accept) const {
    EventDataStatistics::event(accept ? "agreeFriendRequest" : "ignoreFriendRequest");
    FriendsDataManager::getInstance().answerRequest(_data->getId(), accept);
}
