#include "app/layer/main/RolePopup.h"

#include "app/layer/Toast.h"
#include "app/layer/profile/ProfileLayer.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/ui/Announcements.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr Size DeedSize{154, 50};
constexpr float ButtonSpace = 63;
constexpr float Width = 204, LowHeight = 85, FullHeight = 219;

void showProfile(int64_t userId) {
    // For an unknown player the server sends an empty card.
    const auto isAsked = answerWith<GC_USER_INFO>(
        [=](const GC_USER_INFO& card) { return card.user.userId == userId || card.user.userId == 0; });
    const auto open = [](const GC_USER_INFO& card) {
        if (Announcements::isInMatch()) return; // it began meanwhile
        card.user.userId == 0 ? Toast::show("PlayerNotFound") : ProfileLayer::Open(card.user);
    };
    askServer<GC_USER_INFO>(CG_GET_USER_INFO{userId}, open, {.isAnswer = isAsked});
}

struct Deed {
    const char* text;
    const char* picture;
    void (*run)(int64_t userId);
};
constexpr const char* Blue = "#main_btn_blue.png";
constexpr const char* Red = "#main_btn_red.png";
// By `PopBtnType`, from 1.
constexpr Deed Deeds[] = {
    {"转移队长", Blue, [](int64_t userId) { NetworkManager::sendAsyncMessage(CG_GIVE_LEADER{.userId = userId}); }},
    {"玩家信息", Blue, &showProfile},
    {"离开", Red, [](int64_t) { NetworkManager::sendAsyncMessage(CG_LEAVE_TEAM_STATE{}); }},
    {"踢出", Red, [](int64_t userId) { NetworkManager::sendAsyncMessage(CG_KICKING_PLAYER{.userId = userId}); }},
};
} // namespace

RolePopup::RolePopup(int64_t userId, bool isCaptain) {
    using namespace Actions;
    using enum PopBtnType;
    addChild(ButtonFactory::touchFullScreenButton([this] { close(); }));
    onBackKey(*this, [this] { close(); });
    // A team has two players, so only the leader sees a member who doesn't lead.
    const bool isLed = userId != ::UserInfo::getUserId() && !isCaptain;
    addChild(NineSlice::create("#main_role_menu.png", {Width, isLed ? FullHeight : LowHeight}));
    if (isLed) {
        _AddButton(UserInfo, userId, {0, ButtonSpace});
        _AddButton(ChangeLeader, userId, {});
        _AddButton(QuitTeam, userId, {0, -ButtonSpace});
    } else {
        _AddButton(isCaptain && userId != ::UserInfo::getUserId() ? UserInfo : LeaveTeam, userId, {});
    }
    cascadeOpacityThroughout();
    setScale(0);
    setOpacity(0);
    runAction(ease(Ease::BackOut, parallel({scaleTo(0.2f, 1), fadeIn(0.2f)})));
}

void RolePopup::_AddButton(PopBtnType type, int64_t userId, Vec2 at) {
    const Deed& deed = Deeds[static_cast<int>(type) - 1];
    const auto button = addChild(UIButton::create([this, &deed, userId] {
                                     if (_isClosing) return;
                                     close();
                                     deed.run(userId);
                                 }),
                                 at);
    button->init9SpriteLabel(deed.picture, DeedSize, {.text = deed.text, .size = 24, .offset = {0, 3}});
}

void RolePopup::close() {
    using namespace Actions;
    if (std::exchange(_isClosing, true)) return;
    runAction(sequence({ease(Ease::BackIn, parallel({scaleTo(0.15f, 0), fadeOut(0.15f)})), removeSelf()}));
}
