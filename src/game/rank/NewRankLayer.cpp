#include "game/rank/NewRankLayer.h"

#include "app/i18n/i18n.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/rank/RankCellOne.h"
#include "game/rank/RankCellTwo.h"
#include "game/rank/RankHelpView.h"
#include "game/rank/RankRaidsList.h"
#include "game/rank/RankSelfInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr int UpdateCount = 60;
constexpr float PagingDelay = 0.2f;
constexpr float NextPageGlimpse = 55;

// Relative to the center of the frame. On a narrow screen everything in the frame shrinks together.
constexpr Size RankFrame{1290, 724};
constexpr Vec2 TabsPlace{-527, 266};
constexpr Size TabsRoom{200, 586};
constexpr float RankListX = -405;
constexpr float TopLine = 262, TitleLine = 217;
constexpr float RankListTop = 200;
constexpr float FullView = 406, ViewOverPair = 375;
constexpr float OwnRowY = -252, OwnPairRise = 15;
constexpr Size StripRoom{620, 50};

constexpr TextStyle ColumnTitle{22, Palette::Cream};
} // namespace

void RankLayer::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _updateCount = 0;
    _runing = false;
    _showViewSize.reset();
    _AddFrame();
    _rankData = &RankLayerDataManager::getInstance();
    _rankData->RegisterFinishEvent([this](Finish type) { _OnOpenFinish(type); });
    _rankData->OpenListMsg();
}

void RankLayer::OnExitContext() {
    ViewContext::OnExitContext();
    std::exchange(_rankData, nullptr)->clear();
}

void RankLayer::_Close() { ViewRoute::current().Cancel(Key()); }

void RankLayer::_AddFrame() {
    Add(ButtonFactory::shade(), {.at = Director::center()});
    Keep(G_ViewManager::HoldController());
    onBackKey(*Root(), [this] { _Close(); });
    const Rect room = Director::safeArea();
    const float scale = std::min({1.f, room.width / RankFrame.width, room.height / RankFrame.height});
    const auto content = Add(Node::create(), {.at = room.center(), .scale = scale});
    _content = content;
    content->addChild(NineSlice::create("#rank_board.png", RankFrame));
    content->addChild(Sprite::create("#rank_title.png"), Vec2{0, 332});
    content->addChild(label("leaderboard", Style::Title, 330), Vec2{0, 340});
    const auto close = content->addChild(ButtonFactory::pictureButton("#pb_close.png", [this] { _Close(); }),
                                         {.at = Vec2{606, 322}, .name = "close"});
}

void RankLayer::_OnOpenFinish(Finish type) {
    _runing = false;
    if (type == Finish::Push) return _KeepRowsInView();
    if (type == Finish::Open) {
        initLeftButton();
        initCentreLayer();
        AddSelfInfo();
        ScheduleUpdate();
    }
    showChildListLayer();
}

void RankLayer::initLeftButton() {
    std::vector<RadioTab> tabs;
    for (const int rankType : _rankData->getRankTypeArray()) tabs.push_back({RankConfigInfo::find(rankType)->name});
    _tabs = _content->addChild(fit(RadioGroupFactory::createRankListRadioGroup(
                                       std::move(tabs), [this](int listType) { ClickHaveRaidsButton(listType); }),
                                   TabsRoom),
                               {.at = TabsPlace, .anchor = Anchor::Top});
}

void RankLayer::initCentreLayer() {
    const auto atColumn = [this](const LocalText& text, float column, Vec2 anchor, float room) {
        return _content->addChild(label(text, ColumnTitle, room),
                                  {.at = Vec2{RankListX + column, TitleLine}, .anchor = anchor});
    };
    atColumn("rank", RankColumns::Place, Anchor::Center, 90);
    atColumn("playername", RankColumns::Head - 20, Anchor::Left, RankColumns::NameRoom);
    _valueTitle = atColumn("combatpower", RankColumns::Value, Anchor::Center, 200);

    _boardName = _content->addChild(label("", Style::Heading, 400),
                                    {.at = Vec2{RankListX + 12, TopLine}, .anchor = Anchor::Left});
    _raids = _content->addChild(
        std::make_shared<RankRaidsList>(StripRoom.width, [this](int raidsId) { _ChooseRaids(raidsId); }),
        Vec2{RankListX, TopLine - StripRoom.height / 2});

    const auto countdown = _content->addChild(Node::create(), Vec2{RankListX + 778, TopLine});
    _countdownTitle = countdown->addChild(label("refresh", Style::Note.in(Palette::Cream), 110),
                                          {.at = Vec2{-8, 0}, .anchor = Anchor::Right});
    _restTime = countdown->addChild(label("", Style::Body.in(Palette::Gold), 130),
                                    {.anchor = Anchor::Left, .name = "restTime"});
    _countdown = countdown;
    Keep(_rankData->resetTime.watch([this](int seconds) { _UpdateRestTime(seconds); }));

    const auto help = _content->addChild(ButtonFactory::pictureButton("#rank_help.png", [this] { createHelpView(); }),
                                         {.at = Vec2{RankListX + 958, TopLine}, .name = "help"});
    _help = help;

    _single = _CreateTable(true);
    _pairs = _CreateTable(false);
    _noStats = _content->addChild(label("NoStats", Style::Heading),
                                  Vec2{RankListX + RankColumns::Width / 2, RankListTop - FullView / 2});
}

std::shared_ptr<RankLayer::Table> RankLayer::_CreateTable(bool isSingle) {
    const float cellHeight = isSingle ? RankCellOne::Height : RankCellTwo::Height;
    const auto table = _content->addChild(Table::create({.viewSize = {RankColumns::Width, FullView},
                                                         .cellSize = {RankColumns::Width, cellHeight},
                                                         .space = 20,
                                                         .top = 12}),
                                          Vec2{RankListX, RankListTop - FullView});
    if (isSingle) {
        table->init([] { return RankCellOne::Create(); },
                    [](Node& cell, const auto& record, CellPlace) {
                        static_cast<RankCellOne&>(cell).SetData(static_cast<const RankCellDataOne&>(*record));
                    });
    } else {
        table->init([] { return RankCellTwo::Create(); },
                    [](Node& cell, const auto& record, CellPlace) {
                        static_cast<RankCellTwo&>(cell).SetData(static_cast<const RankCellDataTwo&>(*record));
                    });
    }
    table->registerScrollEventHandler([this, list = table.get()](TableView::StateTypes state) {
        if (state == TableView::StateTypes::BOTTOM && list->isVisible()) _OnScrollEvent(*list);
    });
    return table;
}

void RankLayer::AddSelfInfo() { _self = _content->addChild(std::make_shared<RankSelfInfo>()); }

void RankLayer::createHelpView() { Popup::Enqueue(RankHelpView::Create(_rankData->RankType())); }

void RankLayer::showChildListLayer() {
    const RankConfigInfo& board = *RankConfigInfo::find(_rankData->RankType());
    _tabs->setHighlightedByIndex(_rankData->getListType());
    _valueTitle->setStringByKey(board.StatisticsExplain);
    _boardName->setStringByKey(board.name);
    _boardName->setVisible(!board.haveLevel);
    _raids->setVisible(board.haveLevel);
    _raids->SetRaids(_rankData->getRaidsArray(board.rankType));
    _raids->Mark(_rankData->RaidsId());
    _countdown->setVisible(board.haveTime);
    _countdownTitle->setStringByKey(board.deedOfTheDay ? "RankPaidIn" : "refresh");
    _help->setVisible(board.haveTitle && i18n::IsCN());
    _noStats->setVisible(_rankData->DataArray().isEmpty());
    SetSelfInfo();
    _single->setVisible(board.isSingle);
    _pairs->setVisible(!board.isSingle);
    (board.isSingle ? _single : _pairs)->setDataSource(_rankData->DataArray());
}

// If the player's own entry has two lines, it takes some room from the list of pairs.
void RankLayer::SetSelfInfo() {
    _self->SetSelfInfo();
    const bool isPair = _self->IsPair();
    _self->setPosition({RankListX + RankColumns::Width / 2, OwnRowY + (isPair ? OwnPairRise : 0)});
    const float view = isPair ? ViewOverPair : FullView;
    _pairs->setSize({RankColumns::Width, view});
    _pairs->setY(RankListTop - view);
}

void RankLayer::ClickHaveRaidsButton(int listType) {
    const int rankType = _rankData->getRankTypeArray()[listType - 1];
    if (listType != _rankData->getListType() && RankLayerDataManager::IsSkipmatch(rankType)) {
        _raids->SetRaids(_rankData->getRaidsArray(rankType));
        _raids->Mark(_rankData->getFirstRaids(rankType));
    }
    _rankData->GetListMsg(listType);
}

void RankLayer::_ChooseRaids(int raidsId) {
    // All levels of a board share one list, which would keep its place.
    (_rankData->IsSingleRank() ? _single : _pairs)->jumpToTop();
    _rankData->GetListMsg(_rankData->getListType(), raidsId);
}

void RankLayer::_OnScrollEvent(const Table& table) {
    if (std::exchange(_runing, true)) return;
    _showViewSize = table.container().height();
    Root()->after(PagingDelay, [this] {
        // Another board may have come meanwhile.
        if (_runing) _rankData->GetListMsg(_rankData->getListType());
    });
}

// The rows in view stay there. If they are the last ones, the start of the new page comes into view below them.
void RankLayer::_KeepRowsInView() {
    if (!_showViewSize) return;
    const float before = *std::exchange(_showViewSize, std::nullopt);
    Table& table = *(_rankData->IsSingleRank() ? _single : _pairs);
    const float bottom = before - table.height();
    if (table.distance() < bottom - NextPageGlimpse) return; // the player has turned back
    table.scrollTo(bottom);
    if (table.container().height() > before) table.scrollTo(bottom + NextPageGlimpse, 0.3f);
}

void RankLayer::_OnUpdate(float) {
    if (++_updateCount <= UpdateCount) return;
    _updateCount = 0;
    _rankData->UpdateTime();
}

void RankLayer::_UpdateRestTime(int seconds) { _restTime->setMyString(_formattingTime(seconds)); }

std::string RankLayer::_formattingTime(int seconds) {
    constexpr int Hour = 3600, Day = 24 * Hour;
    if (seconds >= Day)
        return fmt::format("{}{}{:02}{}", seconds / Day, i18n::text("day"), seconds % Day / Hour, i18n::text("hour"));
    seconds = std::max(seconds, 0);
    return fmt::format("{:02}:{:02}:{:02}", seconds / Hour, seconds % Hour / 60, seconds % 60);
}
