// What the players of the first generation's match have said to each other.
#pragma once

#include <cstdint>
#include <string>

namespace classic {

class ChatList {
public:
    void Send(const std::string& text);
    bool IsBlack(int64_t userId) const;
    void AddBlackId(int64_t userId);
    void RemoveBlackId(int64_t userId);
    void Clear();
};

// It hears the match from the first call on.
ChatList& GetChatListInstance();

} // namespace classic
