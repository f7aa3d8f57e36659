// The scrolling list of the match's chat panel. It follows new lines while its end is near; otherwise it counts the new
// lines of other players.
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

    // Counts the lines of other players that came since the panel was opened and haven't been in view yet.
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
