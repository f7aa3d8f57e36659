#include "app/layer/rank/RankLayer.h"

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/rank/RankLayerRow.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/ListView.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"
#include "varogame/RadioGroup.h"

namespace classic {

namespace {
constexpr int DungeonBoard = 8;
constexpr int Solo = 1, Duo = 2;
constexpr int PageRows = 20;

constexpr Size ListSize{RankLayerRow::Width, 380};
constexpr Size ClassicWhole{1180, 640};
// From the middle of the content.
constexpr Vec2 ListCorner{-333, -210};
constexpr float ClassicTitleLine = 192, CaptionLine = 245, OwnLine = -262;
constexpr float ClassicTabsX = -460;

int tagOf(int listType) { return listType * 10 + DungeonBoard; }
} // namespace

void RankLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    Pictures::loadSheet("plist/ui_profile");
    _listType = Solo;
    _boards.clear();
    Frame().ground().addChild(OpenBoxDefined::CreateBg(), Director::center());
    const Rect body = PageFrame::body();
    _content =
        Add(fit(Node::create(ClassicWhole), body.grown(-16).size()), {.at = body.center(), .anchor = Anchor::Center});
    for (const int listType : {Solo, Duo}) _AddList(tagOf(listType));
    _AddTabs();
    _AddHeader();
    _AddOwnRank();
    showChildListLayer();
    Listen<ASK_ANEW>(this, &RankLayer::_AskAgain);
    EventManager::dispatchEvent(CCY_BAR_TYPE{"layer"});
    EventDataStatistics::event("clickRank");
}

void RankLayer::OnExitContext() {
    PageView::OnExitContext();
    EventManager::dispatchEvent(CCY_BAR_TYPE{"main"});
}

void RankLayer::_AddList(Tag tag) {
    const Vec2 corner = ClassicWhole.center() + ListCorner;
    const auto list = _content->addChild(ListView::create(ListSize), corner);
    list->keep(list->onScrolled([this, tag] { _AskForMore(tag); }));
    _boards[tag].list = list;
}

void RankLayer::_AddTabs() {
    const auto category = UIButton::create();
    category->init9SpriteLabel("#pb_tab_selected.png", {180, 70},
                               {.text = "本周挑战", .size = 26, .outline = {Palette::Ink, 2}});
    category->setEnabled(false);
    const auto models =
        RadioGroupFactory::createRankColumnRadioGroup({{"solo"}, {"duo"}}, [this](int listType) { _Choose(listType); });
    _content->addChild(column({category, models}, 26),
                       {.at = ClassicWhole.center() + Vec2{ClassicTabsX, CaptionLine + 30}, .anchor = Anchor::Top});
}

void RankLayer::_AddHeader() {
    const Vec2 left = ClassicWhole.center() + Vec2{ListCorner.x, 0};
    _content->addChild(label("本周挑战排行榜", Style::Heading, 500), left + Vec2{ListSize.width / 2, CaptionLine});
    const auto title = [&](const LocalText& text, float x, Vec2 anchor) {
        return _content->addChild(label(text, Style::Body.in(Palette::Gold), 220),
                                  {.at = left + Vec2{x, ClassicTitleLine}, .anchor = anchor});
    };
    title("rank", RankLayerRow::PlaceX, Anchor::Center);
    _nameTitle = title("role_name", RankLayerRow::NameX, Anchor::Left);
    title("最高关数", RankLayerRow::RecordX, Anchor::Center);
    _noStats = _content->addChild(label("NoStats", Style::Heading), left + Vec2{ListSize.width / 2, -20});
    _noStats->setVisible(false);
}

void RankLayer::_AddOwnRank() {
    constexpr Size BlockSize{RankLayerRow::Width, RankLayerRow::SoloHeight};
    const auto block = _content->addChild(RankLayerRow::createBackground(BlockSize.height),
                                          ClassicWhole.center() + Vec2{ListCorner.x + BlockSize.width / 2, OwnLine});
    const float middle = BlockSize.height / 2;
    _ownPlace = block->addChild(label("", Style::Body, 104), Vec2{RankLayerRow::PlaceX, middle});
    block->addChild(G_PhotoCache::CreateHead(UserInfo::getPhoto(), 47), Vec2{RankLayerRow::HeadX, middle});
    block->addChild(label(ReadyText(UserInfo::getUserName()), Style::Body, RankLayerRow::NameRoom),
                    {.at = Vec2{RankLayerRow::NameX, middle}, .anchor = Anchor::Left});
    _ownRecord = block->addChild(label("", Style::Body, RankLayerRow::RecordRoom), Vec2{RankLayerRow::RecordX, middle});
    block->setVisible(false);
    _ownRank = block;
}

void RankLayer::_Choose(int listType) {
    _listType = listType;
    showChildListLayer();
}

void RankLayer::showChildListLayer() {
    const Tag tag = tagOf(_listType);
    for (const auto& [each, board] : _boards) board.list->setVisible(each == tag);
    const Board& board = _boards.at(tag);
    _noStats->setVisible(board.own && board.rows == 0);
    if (board.own) {
        setCurrInfo(*board.own, tag);
    } else {
        _Ask(tag, 0);
    }
    _nameTitle->setStringByKey(_listType == Solo ? "role_name" : "team_name");
    EventDataStatistics::event(
        "rankType", Json::object({{"rankType", _listType == Solo ? "本周挑战排行-单人" : "本周挑战排行-双人"}}));
}

// Only while the board is empty, because its first page hasn't come.
void RankLayer::_AskAgain() {
    const Tag tag = tagOf(_listType);
    if (!_boards.at(tag).own) _Ask(tag, 0, true);
}

void RankLayer::_Ask(Tag tag, int startRow, bool isQuiet) {
    const CG_RANK_LIST request{
        .rankModel = tag / 10, .rankType = tag % 10, .startRow = startRow, .endRow = startRow + PageRows - 1};
    const auto onReply = [this, screen = Weak<Node>(Root())](const GC_RANK_LIST& reply) {
        if (screen) receiveRankList(reply);
    };
    const auto isAnswer = answerWith<GC_RANK_LIST>([tag, startRow](const GC_RANK_LIST& reply) {
        return reply.rankModel * 10 + reply.rankType == tag && reply.startRow == startRow;
    });
    askServer<GC_RANK_LIST>(request, onReply,
                            {.isQuiet = isQuiet, .isLookUp = isQuiet, .isRepeatable = true, .isAnswer = isAnswer});
}

void RankLayer::receiveRankList(const GC_RANK_LIST& reply) {
    const Tag tag = reply.rankModel * 10 + reply.rankType;
    const auto found = _boards.find(tag);
    // A late answer, for a page that has already come.
    if (found == _boards.end() || (reply.startRow != 0 && reply.startRow != found->second.rows)) return;
    refreshRankList(found->second, reply);
    found->second.own = reply.playerRank;
    setCurrInfo(reply.playerRank, tag);
    if (tag == tagOf(_listType)) _noStats->setVisible(found->second.rows == 0);
}

void RankLayer::refreshRankList(Board& board, const GC_RANK_LIST& reply) {
    if (reply.startRow == 0) {
        board.list->removeAllItems();
        board.rows = 0;
    } else if (board.loadSign) {
        board.list->removeItem(board.list->items().size() - 1);
    }
    board.loadSign = nullptr;
    const float rowHeight = reply.rankModel == Duo ? RankLayerRow::DuoHeight : RankLayerRow::SoloHeight;
    for (const record::RankInfo& info : reply.ranks)
        board.list->pushItem(std::make_shared<RankLayerRow>(info, getRankInfoByCount(info.count), rowHeight));
    board.rows += static_cast<int>(reply.ranks.size());
    if (reply.isEnd == 1 || board.rows == 0) return;
    const auto item = Node::create({ListSize.width, 60});
    item->addChild(Sprite::create("#pb_load.png"), {.at = item->size().center(), .scale = 0.6f})
        ->runAction(Actions::forever(Actions::rotateBy(1, 360)));
    board.list->pushItem(item);
    board.loadSign = item;
}

void RankLayer::_AskForMore(Tag tag) {
    const Board& board = _boards.at(tag);
    if (board.loadSign && board.list->worldBox().intersects(board.loadSign->worldBox())) _Ask(tag, board.rows);
}

void RankLayer::setCurrInfo(const record::RankInfo& own, Tag tag) {
    _ownRank->setVisible(tag / 10 != Duo);
    _ownPlace->setStringByKey(own.rank == -1 ? LocalText("Unranked") : LocalText(own.rank));
    _ownRecord->setMyString(getRankInfoByCount(own.count));
}

std::string RankLayer::getRankInfoByCount(int64_t count) {
    constexpr int64_t FloorPlaces = 10000, LevelIds = 6001000;
    if (count == 0) return i18n::text("暂无战绩");
    const std::string name = i18n::getLevelInfo(static_cast<int>(count / FloorPlaces - LevelIds)).name;
    // The challenge has no name, and has waves instead of rooms.
    if (name.empty()) return i18n::text("第%d波", {count % FloorPlaces});
    return name + " " + i18n::text("RankFloor", {count % FloorPlaces});
}

} // namespace classic
