#include "app/layer/chat/ChatList.h"

#include "app/events/SocialEvents.h"
#include "app/layer/chat/MapChatList.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/model/player/Player.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"

namespace classic {
namespace {

// The type of a typed line. The other types are fixed phrases and dances, which the info layer shows.
constexpr int TypedLine = 0;
constexpr int ToEveryone = 1;

} // namespace

ChatList::ChatList() : _messages(EventManager::addEventListener<GC_CHAT_MESSAGE>(this, &ChatList::_OnMessage)) {
    _list.eventEnabled();
}

void ChatList::Send(const std::string& text) {
    SendCG_CHAT_MESSAGE({.channel = ToEveryone, .msgType = TypedLine, .content = text});
    EventDataStatistics::event("clickSendMessage");
}

void ChatList::_OnMessage(const GC_CHAT_MESSAGE& message) {
    if (message.msgType != TypedLine || IsBlack(message.senderId)) return;
    const auto line = std::make_shared<ChatRecord>();
    line->userId = message.senderId;
    line->text = message.content;
    line->isSelf = message.senderId == UserInfo::getUserId();
    line->unread = !line->isSelf;
    if (const Player* sender = GameManager::getPlayer(message.senderId)) {
        line->name = sender->data.nickname;
        line->location = sender->data.city;
        line->headImage = sender->data.headImage;
        line->gender = sender->data.sex == 1 ? ChatRecord::GenderTypes::Male : ChatRecord::GenderTypes::Woman;
    }
    if (line->unread) EventManager::dispatchEvent(CHAT_UNREAD_RED{.visible = true});
    _list.push(line);
    MapChatList::ReceiveChat(*line);
}

void ChatList::Clear() {
    _blackList.clear();
    _list.clear();
}

ChatList& GetChatListInstance() { return Modules::get<ChatList>(); }

} // namespace classic
