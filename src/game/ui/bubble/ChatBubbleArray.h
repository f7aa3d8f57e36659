// The chat lines of one player, stacked over the player's head with the newest at the bottom.
#pragma once

#include <vector>

#include "game/ui/bubble/ChatBubble.h"

class ChatBubbleArray : public Node {
public:
    static std::shared_ptr<ChatBubbleArray> Create(int64_t userId = 0) {
        return std::make_shared<ChatBubbleArray>(userId);
    }
    explicit ChatBubbleArray(int64_t userId) : _userId(userId) {}

    int64_t UserId() const { return _userId; }
    void Push(ChatBubbleRecord data);
    void Remove(const ChatBubbleRecord& data);
    void Destroy() { removeFromParent(); }
    void RegisterOnExitCallFunc(std::function<void(int64_t userId)> callback) { _exitCallFunc = std::move(callback); }

protected:
    void onExit() override;

private:
    void _Arrange();

    int64_t _userId;
    int _idMaker = 0;
    std::vector<std::shared_ptr<ChatBubble>> _bubbleList; // the oldest first
    std::function<void(int64_t userId)> _exitCallFunc;
};
