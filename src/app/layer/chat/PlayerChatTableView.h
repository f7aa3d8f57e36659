// The scrolling list of the match's chat panel. It follows the talk while its end is near, and else counts the lines of
// others that have come meanwhile.
#pragma once

#include "app/layer/chat/PlayerChatCell.h"

class ListView;
class UIButton;

namespace classic {

class PlayerChatTableView : public Node {
public:
    static std::shared_ptr<PlayerChatTableView> Create(Size size) {
        return std::make_shared<PlayerChatTableView>(size);
    }

    explicit PlayerChatTableView(Size size);

    // The lines of others that have come since the panel was opened, and not yet into view.
    int Unread() const { return _unreadMsg; }

private:
    void _AddLine(const std::shared_ptr<ChatRecord>& line);
    void _OnNewLine(const std::shared_ptr<ChatRecord>& line);
    void _MarkRead();
    void _ScrollToEnd();

    std::shared_ptr<ListView> _view;
    std::vector<std::shared_ptr<PlayerChatCell>> _chatCells;
    int _unreadMsg = 0;
    std::shared_ptr<UIButton> _newMessages;
    std::shared_ptr<Node> _emptyTip;
};

} // namespace classic
