// The typed chat of the first generation's match, and the players whom the local player has blocked. It lives until the
// match ends; `PlayerChatLayer` shows it.
#pragma once

#include <memory>
#include <set>

#include "app/layer/chat/ChatRecord.h"
#include "varogame/BindArray.h"

struct GC_CHAT_MESSAGE;

namespace classic {

class ChatList {
public:
    using Lines = BindArray<std::shared_ptr<ChatRecord>>;

    ChatList();

    // The oldest first.
    const Lines& List() const { return _list; }
    // The line joins the list when the server has passed it on.
    void Send(const std::string& text);

    // A blocked player's lines are dropped as they arrive.
    bool IsBlack(int64_t userId) const { return _blackList.contains(userId); }
    void AddBlackId(int64_t userId) { _blackList.insert(userId); }
    void RemoveBlackId(int64_t userId) { _blackList.erase(userId); }

    // Forgets the lines and the blocked players.
    void Clear();

private:
    void _OnMessage(const GC_CHAT_MESSAGE& message);

    Lines _list;
    std::set<int64_t> _blackList;
    Connection _messages;
};

// The list receives messages from the first call on.
ChatList& GetChatListInstance();

} // namespace classic
