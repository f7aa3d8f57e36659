#include "app/layer/main/InviteFriendsCell.h"

#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/model/CupNode.h"
#include "app/ui/GeneralButton.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"

namespace classic {
namespace {

enum FriendState { Offline = 0, InGame = 1, Matching = 2, Idle = 3 };
constexpr const char* StateTexts[] = {"Offline", "InGame", "Matching", ""};
constexpr Color Present{137, 209, 255}, Absent{122, 122, 122};

constexpr Size InviteSize{165, 67};
constexpr float InvitationPause = 5;
constexpr float TimerStep = 0.02f;
constexpr float HeadSide = 78;

constexpr Vec2 placeOf(float x, float y) {
    return {x * InviteFriendsCell::CellSize.width, y * InviteFriendsCell::CellSize.height};
}

bool canInvite() {
    const GameModeData& mode = DataManager::gameModeData();
    return mode.memberCount == 1 && !mode.isMatching;
}

} // namespace

InviteFriendsCell::InviteFriendsCell() { setSize(CellSize); }

void InviteFriendsCell::show(const FriendData& friendData) {
    stopAllActions();
    removeAllChildren();
    _inviteButton.reset();
    _friendId = friendData.friendId;
    addChild(NineSlice::create("#dialog_cell_bg.png", {CellSize.width, 100}), CellSize.center());
    addChild(G_PhotoCache::CreateHead(friendData.photo, HeadSide), placeOf(0.07f, 0.5f))
        ->EnableGray(friendData.state == Offline);
    addChild(label(ReadyText(friendData.friendName), {24}, 280), {.at = placeOf(0.14f, 0.66f), .anchor = Anchor::Left});
    addChild(CupNodeManager::getCupNodeByNum({.text = ReadyText(std::to_string(friendData.cups))}),
             placeOf(0.14f, 0.3f));
    addState(friendData.state);
    if (friendData.state == Idle && canInvite()) addInvite();
}

void InviteFriendsCell::addState(int state) {
    if (state < Offline || state > Idle) return;
    const TextStyle style{24, state == Offline ? Absent : Present};
    addChild(label(StateTexts[state], style, 180), {.at = placeOf(0.55f, 0.5f), .anchor = Anchor::Left});
}

void InviteFriendsCell::addInvite() {
    _inviteButton = addChild(getGeneralButton({.text = "invite",
                                               .buttonSize = InviteSize,
                                               .index = ButtonColour::Green,
                                               .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                               .outlineSize = 2,
                                               .clickSelector = [this] { invite(); }}),
                             {.at = placeOf(0.84f, 0.5f), .name = "invite"});
    updateCountdown();
    every(TimerStep, [this] { updateCountdown(); });
}

void InviteFriendsCell::invite() {
    FriendData* known = DataManager::getFriendDataById(_friendId);
    if (!known) return;
    NetworkManager::sendEachMessage(CG_INVITE_PLAYER_MATCH{.userId = _friendId});
    known->cutdownTime = Clock::now();
    updateCountdown();
}

// The time is stored with the friend, so it goes on if the list is built again.
void InviteFriendsCell::updateCountdown() {
    const FriendData* known = DataManager::getFriendDataById(_friendId);
    const double passed = known ? Clock::now() - known->cutdownTime : InvitationPause;
    const int left = static_cast<int>(InvitationPause - std::floor(passed + 0.5));
    const bool isReady = left <= 0;
    if (isReady != _inviteButton->isEnabled())
        _inviteButton->setSpriteFrame(isReady ? "#pb_btn_05.png" : "#main_btn_gray.png");
    _inviteButton->setEnabled(isReady);
    _inviteButton->setText(isReady ? LocalText("invite") : ReadyText(fmt::format("{}s", left)));
}

} // namespace classic
