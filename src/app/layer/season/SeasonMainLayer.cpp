#include "app/layer/season/SeasonMainLayer.h"

#include "app/layer/season/SeasonBuyGoldPopup.h"
#include "app/layer/season/SeasonModule.h"
#include "app/utility/TimeTexts.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/Progress.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/ItemTile.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float HeadHeight = 90;
constexpr Size LevelCard{130, 150};
constexpr int Received = 2;

std::shared_ptr<Node> createReward(const record::SeasonLevelReward& reward, bool isOpen) {
    const auto card = NineSlice::create("#main_panel.png", LevelCard);
    const record::BoxItem item = reward.items.empty() ? record::BoxItem{} : reward.items.front();
    if (const auto tile = createItemTile(item.itemType, item.id, item.count))
        card->addChild(tile, pinTo(*card, Anchor::Center));
    if (reward.state == Received) {
        card->addChild(label("Received", {20, Palette::Lime}, 110), pinTo(*card, Anchor::Bottom, {0, 8}));
    } else if (!isOpen) {
        card->setOpacity(150);
    }
    return card;
}
} // namespace

SeasonMainLayer::SeasonMainLayer() : _level(UserInfo::getSeasonLevel()) {
    addChild(PageFrame::create("season", [] { G_ViewManager::Pop(); }));
    _content = addChild(Node::create());
    keep(GetSeasonInstance().onChanged([this] { build(); }));
    build();
    GetSeasonInstance().refresh();
}

void SeasonMainLayer::setContentOffsetByLevel(int level) {
    _level = level;
    if (level >= 1 && level <= static_cast<int>(_columns.size())) _levels->reveal(*_columns[level - 1]);
}

void SeasonMainLayer::build() {
    _content->removeAllChildren();
    _columns.clear();
    const Rect body = PageFrame::body();
    addHead(body);
    addLevels(body);
    setContentOffsetByLevel(_level);
}

void SeasonMainLayer::addHead(const Rect& body) {
    const SeasonModule& season = GetSeasonInstance();
    const int left = season.pass().time;
    const auto state =
        column({label({"SeasonLevel", {UserInfo::getSeasonLevel()}}, Style::Heading, 260),
                label({"SeasonExp", {UserInfo::getSeasonExp(), UserInfo::getSeasonExpMax()}}, Style::Note, 260)},
               4, Align::Left);
    const auto end = label({"SeasonEndsIn", {getTimeBySecond(left)}}, Style::Body, 280);
    const auto ticket = season.hasTicket()
                            ? std::shared_ptr<Node>(label("SeasonTicketOwned", Style::Body.in(Palette::Lime), 260))
                            : ButtonFactory::createNormalYellowLabelButton(
                                  260, "SeasonTicket", [] { std::make_shared<SeasonBuyGoldPopup>()->popup(); });
    ticket->setName("ticket");
    const Rect head{body.x, body.top() - HeadHeight, body.width, HeadHeight};
    _content->addChild(state, pinTo(head, Anchor::Left, {20, 0}));
    if (left > 0) _content->addChild(end, pinTo(head, Anchor::Center));
    _content->addChild(ticket, pinTo(head, Anchor::Right, {20, 0}));
}

void SeasonMainLayer::addLevels(const Rect& body) {
    const SeasonModule& season = GetSeasonInstance();
    const auto& [normal, special] = std::tie(season.pass().normalRewards, season.pass().ticketRewards);
    for (size_t i = 0; i < std::min(normal.size(), special.size()); ++i) {
        const bool isReached = normal[i].level <= UserInfo::getSeasonLevel();
        const TextStyle style = isReached ? Style::Heading.in(Palette::Gold) : Style::Heading.in(Palette::Steel);
        _columns.push_back(column({createReward(special[i], season.hasTicket()),
                                   label(ReadyText(normal[i].level), style), createReward(normal[i], true)},
                                  10));
    }
    _levels = _content->addChild(ScrollView::create({body.width, body.height - HeadHeight}, Direction::Horizontal),
                                 body.origin());
    _levels->setContent(row(_columns, 12), 20);
}
