#include "app/layer/chat/FriendChatLayer.h"

#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/GeneralButton.h"
#include "app/ui/InputPanel.h"
#include "app/ui/Layout.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/text/Utf8.h"
#include "engine/ui/ListView.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"

namespace {

constexpr int BubbleWidth = 25;
constexpr size_t LongestLine = 50;
constexpr int64_t QuietTime = 60;
constexpr Size ListSize{1200, 522};
constexpr float InputBarHeight = 97;
constexpr Size SendSize{212, 76};
constexpr float HeadSide = 92;
constexpr Size TimeSize{340, 38};

// The layout of a line in its row, measured from the edge where the head is.
struct Side {
    Vec2 edge; // the upper corner on that edge
    float head;
    float bubble;
    float text;
    const char* picture;
    Rect centre;
};
constexpr Side Theirs{Anchor::TopLeft, 0, HeadSide + 20, HeadSide + 80, "#friends_chat_white_box.png",
                      {50, 50, 10, 10}};
constexpr Side Own{Anchor::TopRight, 102 - HeadSide / 2, 147, 207, "#friends_chat_green_box.png", {15, 55, 20, 10}};

// Accepts time stamps in seconds and in milliseconds.
int64_t secondsOf(int64_t sendTime) { return std::atoll(std::to_string(sendTime).substr(0, 10).c_str()); }

std::shared_ptr<Node> createTimeRow(float width, int64_t seconds) {
    const auto row = Node::create({width, TimeSize.height});
    row->addChild(NineSlice::create("#friends_chat_time_bg.png", TimeSize, {30, 1, 10, 10}), row->size().center());
    const std::string time = Clock::format(i18n::text("%m月%d日%H:%M").c_str(), seconds);
    row->addChild(label(ReadyText(time), {24, Colors::White, 0}), row->size().center())->setOpacity(153);
    return row;
}

} // namespace

FriendChatLayer::FriendChatLayer() : PageView("FriendChatLayer", "chat") {}

void FriendChatLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    _userData = nullptr;
    if (const auto* cell = args.get<std::shared_ptr<FriendsCellData>>()) {
        _userData = *cell;
    } else if (const auto* row = args.get<record::Friend>()) {
        _userData = FriendsCellData::Create(*row);
    }
    if (!_userData) return;
    _shownLines = 0;
    _listSendTime.reset();
    _sentText.clear();
    ChatDataManage::loadChatDataByUserId(_userData->getId());
    Frame().ground().addChild(OpenBoxDefined::CreateBg(), Director::center());
    _AddFriend();
    _AddList();
    _AddInputBar();
    initListViewData();
    Listen<SEND_CHAT_MESSAGE_OVER>(this, &FriendChatLayer::_OnSent);
    Listen<UPDATE_CHAT_LISTVIEW_DATA>(this, &FriendChatLayer::initListViewData);
    if (DataManager::isFriend(_userData->getId()))
        Listen<FRIEND_LIST_UPDATE>(this, &FriendChatLayer::_CloseWithoutFriend);
}

// The server accepts no more lines for a former friend.
void FriendChatLayer::_CloseWithoutFriend() {
    if (DataManager::isFriend(_userData->getId())) return;
    Toast::show({"FriendshipEnded", {_userData->getName()}});
    _Close();
}

// Shows the friend's name and head, across from the title.
void FriendChatLayer::_AddFriend() {
    const Rect body = PageFrame::body();
    const Rect bar{body.x, body.top(), body.width, Director::size().height - body.top()};
    Add(row({label(ReadyText(_userData->getName()), Style::Heading, 420),
             G_PhotoCache::CreateHead(_userData->getPhoto(), 56)},
            14),
        pinTo(bar, Anchor::Right, {24, 0}, "friend"));
}

void FriendChatLayer::_AddList() {
    const Size size{getRealCorrdX(ListSize.width), getRealCorrdY(ListSize.height)};
    const Vec2 corner = Director::center() + Vec2{0, 10} - size.center();
    listView = Add(ListView::create(size, 15), {.at = corner, .name = "lines"});
}

void FriendChatLayer::_AddInputBar() {
    const Size screen = Director::size();
    const Rect area = Director::safeArea();
    Add(ColorRect::create(Colors::White.withAlpha(76), {screen.width, InputBarHeight}));
    const float gap = 24, middle = InputBarHeight / 2;
    const float room = area.width - SendSize.width - 3 * gap;
    editBox = Add(getEditBox({.size = {room, 77},
                              .fontSize = 30,
                              .color = Palette::Ink,
                              .returnType = EditBox::ReturnKey::Send,
                              .placeHolder = i18n::text("SendQAContent"),
                              .placeholderColor = Palette::Slate,
                              .maxLength = LongestLine,
                              .opacity = 150,
                              .position = Vec2{area.x + gap + room / 2, middle},
                              .returnCallback = [this] { _Send(); }}));
    editBox->setName("chatLine");
    editBox->after(0, [this] { editBox->editBox().beginEditing(); });
    const auto send = getGeneralButton({.text = "send",
                                        .buttonSize = SendSize,
                                        .size = 32,
                                        .outlineColor = Colors::Black.withAlpha(175),
                                        .clickSelector = [this] { _Send(); }});
    Add(send, {.at = Vec2{area.right() - gap - SendSize.width / 2, middle}, .name = "sendLine"});
}

void FriendChatLayer::initListViewData() {
    // Asking for the history marks it as read.
    const std::vector<PrivateChat>& history = ChatDataManage::getChatDataByUserId(_userData->getId());
    if (history.empty() && !_emptyTip)
        _emptyTip = Add(label("NobodyHasSpoken", Style::Heading), {.at = Director::center()});
    if (history.size() <= _shownLines) return;
    if (_emptyTip) _emptyTip->setVisible(false);
    constexpr float SpacerHeight = 120;
    if (!listView->items().empty()) listView->removeItem(listView->items().size() - 1);
    Nodes rows;
    while (_shownLines < history.size()) _AddLine(rows, history[_shownLines++]);
    rows.push_back(Node::create({listView->width(), SpacerHeight}));
    listView->pushItems(rows);
    listView->after(0, [list = listView] { list->jumpToBottom(); });
}

void FriendChatLayer::_AddLine(Nodes& rows, const PrivateChat& chat) {
    const int64_t time = secondsOf(chat.sendTime);
    const std::optional<int64_t> last = std::exchange(_listSendTime, time);
    if (last && time - *last > QuietTime) rows.push_back(createTimeRow(listView->width(), time));
    rows.push_back(_CreateRow(chat));
}

std::shared_ptr<Node> FriendChatLayer::_CreateRow(const PrivateChat& chat) const {
    const Side& side = chat.isSelf ? Own : Theirs;
    const float width = listView->width();
    constexpr float Margin = 60;
    const auto text = label(ReadyText(formatNewline(chat.message, BubbleWidth).text), {34, Palette::Ink, 0},
                            width - Own.text - Margin);
    text->setAlignment(Align::Left);
    const Size bubbleSize{text->width() + 90, text->height() + 50};
    const float height = bubbleSize.height + 10 < HeadSide ? 102 : bubbleSize.height + 10;
    const auto row = Node::create({width, height});
    const auto place = [&](std::shared_ptr<Node> node, float inset, float down) {
        row->addChild(std::move(node), pinTo(*row, side.edge, {inset, down}));
    };
    place(G_PhotoCache::CreateHead(chat.isSelf ? UserInfo::getPhoto() : _userData->getPhoto(), HeadSide), side.head, 0);
    place(NineSlice::create(side.picture, bubbleSize, side.centre), side.bubble, 0);
    place(text, side.text, 25);
    return row;
}

void FriendChatLayer::_Send() {
    editBox->editBox().beginEditing(); // for the next line
    const std::string& text = editBox->getText();
    if (text.empty()) return Toast::show("ContentNoEmpty");
    if (isEmoji(text)) return Toast::show("SignatureDontUseEmoji");
    _sentText = text;
    NetworkManager::sendMainMenuChatMessage({.userId = _userData->getId(), .message = text});
    EventDataStatistics::event("sendChatMessage");
}

void FriendChatLayer::_OnSent(const SEND_CHAT_MESSAGE_OVER& event) {
    if (event.userId != _userData->getId()) return;
    // Keeps what the player has typed meanwhile.
    if (editBox->getText() == _sentText) editBox->setText("");
    initListViewData();
}

FriendChatLayer::BrokenText FriendChatLayer::formatNewline(std::string_view text, int lineNumber) {
    BrokenText broken;
    size_t wordStart = 0;
    int width = 0, wordWidth = 0;
    for (const std::string& character : Utf8::characters(text)) {
        const int units = static_cast<int>(Utf8::width(character));
        const bool isInWord = units == 1 && character != " ";
        // A space stays at the end of the line, or the next line would begin with it.
        if (width >= lineNumber && character != " ") {
            // A word moves to the next line as a whole, unless it fills this one.
            const bool takesWord = isInWord && wordWidth < width;
            broken.text.insert(takesWord ? wordStart : broken.text.size(), "\n");
            ++broken.lines;
            width = takesWord ? wordWidth : 0;
        }
        broken.text += character;
        width += units;
        wordWidth = isInWord ? wordWidth + units : 0;
        if (!isInWord) wordStart = broken.text.size();
    }
    return broken;
}

bool FriendChatLayer::isEmoji(std::string_view text) {
    const std::u32string characters = Utf8::decode(text);
    return std::any_of(characters.begin(), characters.end(), [](char32_t c) { return c >= 0x10000; });
}
