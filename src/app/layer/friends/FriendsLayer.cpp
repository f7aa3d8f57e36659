#include "app/layer/friends/FriendsLayer.h"

#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/friends/SearchFriendsLayer.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/InputPanel.h"
#include "app/ui/Tips.h"
#include "app/utility/AskServer.h"
#include "engine/text/Utf8.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RadioGroup.h"

namespace {

constexpr Size ListSize{919, 540};
constexpr float SearchRoom = 125;
constexpr float Rim = 18;
constexpr Size BoardSize{ListSize.width + 2 * Rim, ListSize.height + 2 * Rim};
constexpr Size TabSize{175, 80};
constexpr Size Whole{TabSize.width + 10 + BoardSize.width, BoardSize.height};
constexpr size_t LongestSearch = 12;

} // namespace

FriendsLayer::FriendsLayer() : PageView("FriendsLayer", "好友") {}

void FriendsLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Frame().setBackdrop("bg/friends_bg.png");
    const Rect body = PageFrame::body();
    const auto content = Add(Node::create(Whole), pinTo(body, Anchor::Center));
    content->setScale(std::min(1.f, (body.width - 24) / Whole.width));
    const auto board =
        content->addChild(NineSlice::create("#friends_board.png", BoardSize), pinTo(*content, Anchor::Right));
    listParentNode = board->addChild(Node::create(ListSize), Vec2{Rim, Rim});

    const auto friends = _AddPanel(FriendsDataManager::FriendList);
    _noFriends =
        friends->addChild(paragraph("YouHaveNoFriends", Style::Heading, {800, 0}, Align::Center), ListSize.center());
    friendsList = _AddTable(*friends, ListSize);
    const auto requests = _AddPanel(FriendsDataManager::RequestList);
    const Size shorter{ListSize.width, ListSize.height - SearchRoom};
    _noRequests = requests->addChild(label("NoMessage", Style::Heading), shorter.center());
    applyFriendsList = _AddTable(*requests, shorter);
    _AddSearch(*requests);
    _AddTabs(*content);
    searchFriendsList = Add(std::make_shared<SearchFriendsLayer>(), 99);

    Listen<FRIEND_LIST_UPDATE>(this, &FriendsLayer::reloadFriendList);
    Listen<RELOAD_ADD_FRIENDLIST>(this, &FriendsLayer::reloadAddFriendList);
    Listen<UPDATE_UNREAD_NUMBER>([] { FriendsDataManager::getInstance().updateFriendsChat(); });
    Listen<GC_ADD_FRIEND>(&FriendsDataManager::tellOfRequest);
    Listen<GC_ADD_FRIEND_AGREE>(&FriendsDataManager::tellOfFriendship);
    // The server may answer a search by id with this list, too.
    Listen<GC_SEARCH_FRIEND>([this](const GC_SEARCH_FRIEND& reply) {
        AskServer::settle(GC_SEARCH_FRIENDWITHID::Name);
        searchFriendsList->reloadTableView(reply.userList);
    });

    NetworkManager::sendAsyncMessage(CG_FRIEND_LIST{});
    NetworkManager::sendAsyncMessage(CG_APPLY_FRIEND_LIST{});
    FriendsDataManager::getInstance().updateFriendsChat();
    switchToListLayer(FriendsDataManager::FriendList);
}

std::shared_ptr<Node> FriendsLayer::_AddPanel(int tag) {
    const auto panel = listParentNode->addChild(Node::create(ListSize));
    panel->setTag(tag);
    return panel;
}

std::shared_ptr<FriendsLayer::Table> FriendsLayer::_AddTable(Node& panel, Size size) {
    const auto table = panel.addChild(Table::create({.viewSize = size, .cellSize = FriendsCell::CellSize, .space = 7}));
    table->init(FriendsCell::Create, [](FriendsCell& cell, const auto& record, CellPlace) { cell.SetUI(record); });
    return table;
}

void FriendsLayer::_AddTabs(Node& content) {
    const auto onChosen = [this](int tag) { switchToListLayer(tag); };
    const auto face = [](const char* picture, Color color) {
        return RadioGroup::Face{picture, {.size = 30, .color = color, .outline = {Palette::Ink, 2}}};
    };
    buttonParent = content.addChild(RadioGroup::create({.buttons = {{"friend_list"}, {"add_friend"}},
                                                        .buttonSize = TabSize,
                                                        .direction = Direction::Vertical,
                                                        .space = 12,
                                                        .normal = face("#tab_normal.png", Palette::Silver),
                                                        .selected = face("#tab_selected.png", Colors::White),
                                                        .eventHandler = onChosen}),
                                    pinTo(content, Anchor::TopLeft, {0, 20}));
}

void FriendsLayer::_AddSearch(Node& panel) {
    const auto strip = panel.addChild(NineSlice::create("#friends_strip.png", {ListSize.width, SearchRoom - 20}),
                                      pinTo(panel, Anchor::Top));
    const Vec2 middle = strip->size().center();
    const auto search = [this] { Search(std::string(_searchBox->getText())); };
    _searchBox = strip->addChild(getEditBox({.size = {417, 55},
                                             .fontSize = 22,
                                             .color = Palette::Ink,
                                             .returnType = EditBox::ReturnKey::Send,
                                             .placeHolder = i18n::text("EnterTheNameYouWantToSearch"),
                                             .placeholderColor = Palette::Slate,
                                             .maxLength = 0,
                                             .position = middle - Vec2{50, 0},
                                             .returnCallback = search}));
    _searchBox->setName("searchBox");
    _searchButton = strip->addChild(ButtonFactory::pictureButton("#fl_search.png", search),
                                    {.at = middle + Vec2{210, 0}, .name = "search"});
}

void FriendsLayer::switchToListLayer(int tag) {
    FriendsDataManager::getInstance().setModle(tag);
    for (const auto& panel : listParentNode->children()) panel->setVisible(panel->tag() == tag);
    buttonParent->setHighlightedByIndex(tag);
    if (tag == FriendsDataManager::FriendList) return reloadFriendList();
    FriendsDataManager::markRequestsSeen();
    reloadAddFriendList();
}

void FriendsLayer::reloadFriendList() {
    const auto& friends = FriendsDataManager::getInstance().getFriendsDataArray();
    friendsList->setDataSource(friends);
    _noFriends->setVisible(friends.isEmpty());
}

void FriendsLayer::reloadAddFriendList() {
    FriendsDataManager& data = FriendsDataManager::getInstance();
    if (data.getModle() == FriendsDataManager::RequestList) FriendsDataManager::markRequestsSeen();
    applyFriendsList->setDataSource(data.getAddFriendsDataArray());
    _noRequests->setVisible(data.getAddFriendsDataArray().isEmpty());
    showRedTip(buttonParent->getRadioButtons().back().get(), FriendsDataManager::hasNewRequest());
}

void FriendsLayer::Search(const std::string& text) {
    if (Utf8::length(text) > LongestSearch) return Toast::show("NicknameTooLongOrTooShort");
    if (text.empty()) return;
    const auto showFound = [list = searchFriendsList](const GC_SEARCH_FRIENDWITHID& reply) {
        if (list) list->reloadTableView(reply.userList);
    };
    const auto close = [list = searchFriendsList] {
        if (list) list->close();
    };
    const AskOptions options{.control = _searchButton, .isRepeatable = true, .onGivenUp = close};
    if (!askServer<GC_SEARCH_FRIENDWITHID>(CG_SEARCH_FRIENDWITHID{text}, showFound, options)) return;
    EventDataStatistics::event("searchPlayer");
    searchFriendsList->open();
    GameManager::hideBottomBar();
}
