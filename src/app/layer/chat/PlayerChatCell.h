// A typed line in the match's chat panel: who said it, with head and home town, and the speech bubble.
#pragma once

#include "app/layer/chat/ChatRecord.h"
#include "engine/Node.h"

namespace classic {

class PlayerChatCell : public Node {
public:
    static constexpr float Width = 592;

    // The record is shared with the match's list.
    explicit PlayerChatCell(std::shared_ptr<ChatRecord> line);

    bool IsUnread() const { return _data->unread; }
    void SetRead() { _data->unread = false; }

private:
    std::shared_ptr<Node> _CreateInfo() const;
    void _OnClickHead() const;

    std::shared_ptr<ChatRecord> _data;
};

} // namespace classic
