// The private chat with one friend: the history as speech bubbles, and a line to write on. Opened with the friend's
// cell record or `record::Friend`. Lines that are shown count as read.
#pragma once

#include "app/layer/friends/data/FriendsCellData.h"
#include "game/ui/PageView.h"

class InputPanel;
class ListView;
struct PrivateChat;
struct SEND_CHAT_MESSAGE_OVER;

class FriendChatLayer : public PageView {
public:
    struct BrokenText {
        std::string text;
        int lines = 1;
    };

    static std::shared_ptr<FriendChatLayer> Create() { return std::make_shared<FriendChatLayer>(); }

    FriendChatLayer();

    void OnEnterContext(const ViewArgs& args) override;

    // Appends the lines of the history that aren't shown yet.
    void initListViewData();
    // A line ends as soon as it is `lineNumber` units wide, or before the word that would be cut there. A wide
    // character has two units.
    static BrokenText formatNewline(std::string_view text, int lineNumber);
    // Whether the text holds a character of more than three bytes.
    static bool isEmoji(std::string_view text);

private:
    void _CloseWithoutFriend();
    void _AddFriend();
    void _AddList();
    void _AddInputBar();
    void _AddLine(std::vector<std::shared_ptr<Node>>& rows, const PrivateChat& chat);
    std::shared_ptr<Node> _CreateRow(const PrivateChat& chat) const;
    void _Send();
    void _OnSent(const SEND_CHAT_MESSAGE_OVER& event);

    std::shared_ptr<FriendsCellData> _userData;
    size_t _shownLines = 0;
    std::optional<int64_t> _listSendTime;
    std::string _sentText;
    Weak<Node> _emptyTip;
    Weak<ListView> listView;
    Weak<InputPanel> editBox;
};
