#include "app/layer/chat/ChatList.h"

#include "engine/Modules.h"

namespace classic {

void ChatList::Send(const std::string&) {}
bool ChatList::IsBlack(int64_t) const { return {}; }
void ChatList::AddBlackId(int64_t) {}
void ChatList::RemoveBlackId(int64_t) {}
void ChatList::Clear() {}

ChatList& GetChatListInstance() { return Modules::get<ChatList>(); }

} // namespace classic
