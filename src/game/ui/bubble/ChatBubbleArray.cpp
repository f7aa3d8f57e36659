#include "game/ui/bubble/ChatBubbleArray.h"

#include <algorithm>
#include <ranges>

namespace {
constexpr float StackGap = 6;
constexpr size_t MostBubbles = 3;
} // namespace

void ChatBubbleArray::Push(ChatBubbleRecord data) {
    data.id = ++_idMaker;
    const auto bubble = addChild(ChatBubble::Create());
    bubble->RegisterEndCallFunc([this](const ChatBubbleRecord& ended) { Remove(ended); });
    bubble->SetData(data);
    _bubbleList.push_back(bubble);
    _Arrange();
    if (_bubbleList.size() > MostBubbles) std::ranges::find_if(_bubbleList, &ChatBubble::ShowEnd);
}

void ChatBubbleArray::Remove(const ChatBubbleRecord& data) {
    std::erase_if(_bubbleList, [&](const auto& bubble) { return bubble->Id() == data.id; });
}

// Bubbles that are fading out keep their places, too.
void ChatBubbleArray::_Arrange() {
    float lastY = 0, lastHeight = 0;
    for (const auto& bubble : std::views::reverse(_bubbleList)) {
        const float y = lastY + (lastHeight + bubble->Height()) / 2;
        bubble->MoveTo(y);
        lastY = y + StackGap;
        lastHeight = bubble->Height();
    }
}

void ChatBubbleArray::onExit() {
    if (_exitCallFunc) _exitCallFunc(_userId);
}
