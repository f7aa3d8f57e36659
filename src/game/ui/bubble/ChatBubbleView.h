// A layer over the hub that stacks the players' chat lines over their figures, as long as `OnUpdate` is called every
// frame. The main view doesn't: there, the figures have speech bubbles of their own.
#pragma once

#include <map>

#include "game/ui/bubble/ChatBubbleArray.h"

struct GC_SEND_BARRAGE;

class ChatBubbleView : public Node {
public:
    static std::shared_ptr<ChatBubbleView> Create() { return std::make_shared<ChatBubbleView>(); }

    ChatBubbleView();

    void OnUpdate(float dt);
    void CreateBubble(int64_t userId);
    void RemoveBubble(int64_t userId);
    // `point` is the player's place on the map.
    void UpdatePoint(int64_t userId, Vec2 point);

private:
    void _OnNewChat(const GC_SEND_BARRAGE& comment);

    std::map<int64_t, std::shared_ptr<ChatBubbleArray>> _array;
};
