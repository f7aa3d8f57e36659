// The menu for a player whose head was tapped in the match's chat panel: it adds a friend, and blocks or unblocks.
#pragma once

#include <optional>

#include "app/layer/chat/ChatRecord.h"
#include "engine/Node.h"

struct CHAT_CLICK_HEAD;
struct GC_ADD_FRIEND;

namespace classic {

class PlayerChatHeadMenu : public Node {
public:
    static std::shared_ptr<PlayerChatHeadMenu> Create() { return std::make_shared<PlayerChatHeadMenu>(); }

    PlayerChatHeadMenu();

private:
    void _OnClickHead(const CHAT_CLICK_HEAD& tap);
    void _AddFriend();
    void _Block();
    void _Unblock();
    void _Close();

    std::shared_ptr<Node> _menu;
    // The line whose head was tapped, while the menu is open.
    ChatRecord _chat;
};

} // namespace classic
