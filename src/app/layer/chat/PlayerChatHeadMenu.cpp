#include "app/layer/chat/PlayerChatHeadMenu.h"

#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatList.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace classic {
namespace {

constexpr Size MenuBox{154, 95}, MenuButton{142, 39};
constexpr float MenuLift = 72;
constexpr float MenuRow = 22; // above and below the middle

std::shared_ptr<UIButton> createMenuButton(const char* text, TapHandler onTap) {
    auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel("#pb_chat_btn_2.png", MenuButton, {.text = text, .size = 18});
    return button;
}

} // namespace

PlayerChatHeadMenu::PlayerChatHeadMenu() {
    listen<CHAT_CLICK_HEAD>(this, &PlayerChatHeadMenu::_OnClickHead);
    listen<GC_ADD_FRIEND>(this, &FriendsDataManager::tellOfRequest);
}

void PlayerChatHeadMenu::_OnClickHead(const CHAT_CLICK_HEAD& tap) {
    if (_menu) return;
    EventDataStatistics::event("clickChatHead");
    _chat = *tap.chat;
    _menu = addChild(Node::create(), toLocal(tap.worldPoint) + Vec2{0, MenuLift});
    onBackKey(*_menu, [this] { _Close(); });
    // A drag doesn't close the menu.
    _menu->addChild(ButtonFactory::touchFullScreenButton([this] { _Close(); }))->setEnableScroll(true);
    _menu->addChild(ButtonFactory::touchButton(MenuBox));
    _menu->addChild(plate(MenuBox, Palette::shade(0.4f)));
    _menu->addChild(createMenuButton("添加好友", [this] { _AddFriend(); }), Vec2{0, MenuRow});
    const bool isBlocked = GetChatListInstance().IsBlack(_chat.userId);
    _menu->addChild(isBlocked ? createMenuButton("取消屏蔽", [this] { _Unblock(); })
                              : createMenuButton("屏蔽玩家", [this] { _Block(); }),
                    Vec2{0, -MenuRow});
}

void PlayerChatHeadMenu::_Close() {
    if (_menu) std::exchange(_menu, nullptr)->removeFromParent();
}

void PlayerChatHeadMenu::_AddFriend() {
    EventDataStatistics::event("chatAddFriend");
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{_chat.userId});
    _Close();
}

void PlayerChatHeadMenu::_Block() {
    GetChatListInstance().AddBlackId(_chat.userId);
    EventDataStatistics::event("shieldMsg");
    Toast::show({"玩家\"{1}\"已被屏蔽", {_chat.name}});
    _Close();
}

void PlayerChatHeadMenu::_Unblock() {
    GetChatListInstance().RemoveBlackId(_chat.userId);
    Toast::show({"已取消对\"{1}\"的屏蔽", {_chat.name}});
    _Close();
}

} // namespace classic
