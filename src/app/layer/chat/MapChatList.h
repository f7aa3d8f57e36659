// Shows typed lines over the figures of the players who wrote them, on the map of the first generation's match. The
// bubbles are the hub's; each figure keeps its own stack.
#pragma once

#include "game/ui/bubble/ChatBubbleArray.h"

struct ChatRecord;

namespace classic {

using ChatMapPlayerBubble = ChatBubbleArray;

namespace MapChatList {
void ReceiveChat(const ChatRecord& line);
// Null for a player without a figure.
ChatMapPlayerBubble* GetPlayerBubble(int64_t userId);
} // namespace MapChatList

} // namespace classic
