// What the players of the first generation's match have typed to each other, and whose lines the own player doesn't
// want to see. It lives until the match ends; `PlayerChatLayer` shows it.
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
    // It joins the list when the server has passed it on.
    void Send(const std::string& text);

    // A blocked player's lines are dropped as they arrive.
    bool IsBlack(int64_t userId) const { return _blackList.contains(userId); }
    void AddBlackId(int64_t userId) { _blackList.insert(userId); }
    void RemoveBlackId(int64_t userId) { _blackList.erase(userId); }

    // Forgets the lines and who is blocked.
    void Clear();

private:
    void _OnMessage(const GC_CHAT_MESSAGE& message);

    Lines _list;
    std::set<int64_t> _blackList;
    Connection _messages;
};

// It hears the match from the first call on.
ChatList& GetChatListInstance();

} // namespace classic
