#include "app/layer/chat/PlayerChatTableView.h"

#include "app/layer/chat/ChatList.h"
#include "engine/ui/ListView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float ScrollDuration = 0.2f;
// A player who has scrolled farther up than this wants to stay there.
constexpr float NearEnd = 388;
constexpr Size NewMessagesSize{200, 54};

} // namespace

PlayerChatTableView::PlayerChatTableView(Size size) {
    setSize(size);
    _view = addChild(ListView::create(size));
    _emptyTip =
        addChild(paragraph("NobodyHasSpoken", Style::Body.in(Palette::Slate), {size.width - 80, 0}, Align::Center),
                 pinTo(*this, Anchor::Center));
    _newMessages = addChild(ButtonFactory::createNormalYellowLabelButton(
                                NewMessagesSize, "", [this] { _ScrollToEnd(); }, 22),
                            pinTo(*this, Anchor::BottomRight, {14, 10}, "newMessages"));
    const ChatList::Lines& lines = GetChatListInstance().List();
    for (const auto& line : lines) {
        line->unread = false;
        _AddLine(line);
    }
    _view->jumpToBottom();
    _MarkRead();
    keep(_view->onScrolled([this] { _MarkRead(); }));
    keep(lines.bind([this](const auto& change) {
        if (change.getType() == ContainerChangeType::Push) _OnNewLine(change.getNewValue());
    }));
}

void PlayerChatTableView::_AddLine(const std::shared_ptr<ChatRecord>& line) {
    _emptyTip->setVisible(false);
    const auto cell = std::make_shared<PlayerChatCell>(line);
    _chatCells.push_back(cell);
    _view->pushItem(cell);
}

void PlayerChatTableView::_OnNewLine(const std::shared_ptr<ChatRecord>& line) {
    _AddLine(line);
    if (_view->maxDistance() - _view->distance() < NearEnd) _ScrollToEnd();
    _MarkRead();
}

void PlayerChatTableView::_MarkRead() {
    const Rect window = _view->worldBox();
    _unreadMsg = 0;
    for (const auto& cell : _chatCells) {
        if (!cell->IsUnread()) continue;
        if (cell->worldBox().intersects(window)) cell->SetRead();
        _unreadMsg += cell->IsUnread();
    }
    _newMessages->setVisible(_unreadMsg > 0);
    _newMessages->setMyString({"新消息 {1}", {_unreadMsg}});
}

void PlayerChatTableView::_ScrollToEnd() { _view->scrollTo(_view->maxDistance(), ScrollDuration); }

} // namespace classic
