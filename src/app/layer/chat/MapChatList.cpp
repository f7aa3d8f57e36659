#include "app/layer/chat/MapChatList.h"

#include "app/layer/chat/ChatRecord.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"

namespace classic::MapChatList {
namespace {

constexpr Vec2 OverFigure{0, 205};
constexpr std::string_view StackName = "typedLines";

} // namespace

void ReceiveChat(const ChatRecord& line) {
    if (ChatMapPlayerBubble* stack = GetPlayerBubble(line.userId))
        stack->Push({.user = line.userId, .text = line.text});
}

ChatMapPlayerBubble* GetPlayerBubble(int64_t userId) {
    Player* player = GameManager::getPlayer(userId);
    if (!player) return nullptr;
    if (Node* stack = player->childByName(StackName)) return static_cast<ChatMapPlayerBubble*>(stack);
    return player->addChild(ChatMapPlayerBubble::Create(userId), {.at = OverFigure, .name = StackName}).get();
}

} // namespace classic::MapChatList
