// One line of chat over a player's head: it fades in, stays a while and fades out. `ChatBubbleArray` stacks them.
#pragma once

#include <functional>

#include "engine/Node.h"

class NineSlice;
class UILanguageLabel;

struct ChatBubbleRecord {
    int id = 0; // given by the stack
    int64_t user = 0;
    std::string text;
};

class ChatBubble : public Node {
public:
    static std::shared_ptr<ChatBubble> Create() { return std::make_shared<ChatBubble>(); }

    ChatBubble();

    // Shows the bubble on the stack's origin.
    void SetData(const ChatBubbleRecord& data);
    void ShowStart();
    // False if the bubble is fading out already.
    bool ShowEnd();
    void MoveTo(float newY);

    float Height() const;
    int Id() const { return _data.id; }
    // Called with the record at the end of the fading, before the bubble goes.
    void RegisterEndCallFunc(std::function<void(const ChatBubbleRecord&)> callback) {
        _endCallFunc = std::move(callback);
    }

private:
    void _SetText(const std::string& text);

    ChatBubbleRecord _data;
    bool _isEnd = false;
    ActionId _showing{}, _move{};
    std::function<void(const ChatBubbleRecord&)> _endCallFunc;
    std::shared_ptr<NineSlice> _panel;
    std::shared_ptr<UILanguageLabel> _label;
};
