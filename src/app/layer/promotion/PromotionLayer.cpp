#include "app/layer/promotion/PromotionLayer.h"

#include "app/events/ShopEvents.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/PromotionFristPayLayer.h"
#include "app/layer/promotion/PromotionInfoLayer.h"
#include "app/layer/promotion/PromotionSignPage.h"
#include "app/layer/promotion/PromotionState.h"
#include "app/layer/promotion/PromotionWinterLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/ui/Tips.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr float PageMargin = 14;
constexpr Size TabFace{233, 90};
constexpr float ColumnWidth = 243;
constexpr float PaneMargin = 8;
constexpr float TabMargin = 10; // for what sticks out of the first tab
constexpr float Patience = 10;
constexpr int FirstLimitedId = 200;
constexpr int FirstHiddenOrder = 100000; // events from this order on don't open by themselves

struct EventLook {
    int id;
    const char* title;
    const char* badge = nullptr;
};
constexpr EventLook Looks[] = {
    {1, "novice_sign_name"},
    {2, "first_pay_name"},
    {3, "封测奖励"},
    {4, "sign_name"},
    {6, "promotion_winter", "promotion_suggest"},
    {200, "万圣糖果狂欢节", "promotion_limit"},
};

struct EventPage {
    int id;
    std::shared_ptr<Node> (*create)(Size room);
};
template <class Page>
std::shared_ptr<Node> pageOf(Size room) {
    return std::make_shared<Page>(room);
}
// All other events are lists of exchanges and tasks.
constexpr EventPage Pages[] = {
    {1, pageOf<PromotionNoviceSignLayer>},
    {2, pageOf<PromotionFristPayLayer>},
    {4, pageOf<PromotionSignLayer>},
    {6, PromotionWinterLayer::createSmall},
};

EventLook lookOf(int id) {
    const auto found = std::ranges::find(Looks, id, &EventLook::id);
    if (found != std::end(Looks)) return *found;
    return {id, "MenuEvents", id < FirstLimitedId ? nullptr : "promotion_limit"};
}

std::vector<record::Promotion> listedEvents() {
    std::vector<record::Promotion> events;
    for (const auto& [id, event] : DataManager::promotions().promotionLayerData) events.push_back(event);
    std::ranges::stable_sort(events, {}, &record::Promotion::orderId);
    return events;
}

void addBadge(Node& tab, const char* text) {
    constexpr Size Smallest{84, 33};
    constexpr float TextRoom = 50;
    const auto words = label(text, {18, Colors::White, 2});
    const float growth = std::max(0.f, words->boundingBox().width - TextRoom);
    const auto tag =
        tab.addChild(NineSlice::create("#ui_promotion_tag.png", {Smallest.width + growth, Smallest.height}),
                     {.at = tab.size().at(Anchor::TopLeft) + Vec2{2, 4}, .anchor = Anchor::TopLeft, .z = 1});
    tag->addChild(words, tag->size().center());
}
} // namespace

PromotionLayer::PromotionLayer(int eventId) : _wanted(eventId) {
    for (const char* sheet : {"plist/ui_promotion", "plist/ui_item"}) Pictures::loadSheet(sheet);
    addChild(PageFrame::create("MenuEvents", [] { G_ViewManager::Pop(); }))->setBackdrop("bg_layer.png");
    const Rect body = PageFrame::body().grown(-PageMargin);
    _column = addChild(ScrollView::create({ColumnWidth, body.height}), {.at = body.origin(), .name = "events"});
    const Rect right{body.x + ColumnWidth, body.y, body.width - ColumnWidth, body.height};
    const float width = PromotionPage::PageSize.width + 2 * PaneMargin;
    const float scale = std::min(1.f, right.width / width);
    const auto pane = NineSlice::create("#ui_promotion_pane.png", {width, body.height / scale});
    pane->setScale(scale);
    _content = addChild(pane, pinTo(right, Anchor::Center));
    showNote("LoadingEvent");
    pushEventListener<PROMOTION_RED_TIP>(this, &PromotionLayer::updateEvents);
    updateEvents();
    PromotionDataManager::ask();
    after(Patience, [this] {
        if (_ids.empty()) showNote(PromotionDataManager::getInstance().isListed() ? "NoEvents" : "ServerNoAnswer");
    });
}

void PromotionLayer::updateEvents() {
    std::vector<int> ids;
    for (const record::Promotion& event : listedEvents()) ids.push_back(event.id);
    if (ids != _ids) {
        _ids = std::move(ids);
        addTabs();
        choose(nextChoice());
    }
    if (_ids.empty() && PromotionDataManager::getInstance().isListed()) showNote("NoEvents");
    updateRedTip();
}

void PromotionLayer::addTabs() {
    RadioGroup::Params params{.buttonSize = TabFace, .direction = Direction::Vertical, .space = 8, .selectIndex = 0};
    params.normal.picture = "#tab_normal.png";
    params.selected.picture = "#tab_selected.png";
    params.eventHandler = [this](int index) { choose(_ids[index - 1]); };
    for (const int id : _ids) params.buttons.push_back({lookOf(id).title});
    _tabs = RadioGroup::create(params);
    for (size_t i = 0; i < _ids.size(); ++i) {
        UIRadioBoxButton& tab = *_tabs->getRadioButtons()[i];
        tab.setName(fmt::format("event{}", _ids[i]));
        if (const char* badge = lookOf(_ids[i]).badge) addBadge(tab, badge);
    }
    _column->setContent(_tabs, TabMargin);
}

// Returns the id of the event to show, or 0.
int PromotionLayer::nextChoice() {
    const auto isListed = [this](int id) { return std::ranges::count(_ids, id) > 0; };
    if (isListed(_wanted)) return std::exchange(_wanted, 0);
    if (isListed(_shown)) return _shown;
    for (const record::Promotion& event : listedEvents()) {
        if (event.orderId < FirstHiddenOrder) return event.id;
    }
    return 0;
}

void PromotionLayer::choose(int eventId) {
    const auto place = std::ranges::find(_ids, eventId);
    _tabs->setHighlightedByIndex(place == _ids.end() ? 0 : static_cast<int>(place - _ids.begin()) + 1);
    if (_shown == eventId) return;
    showPage(eventId == 0 ? nullptr : getRightLayer(eventId));
    _shown = eventId;
}

void PromotionLayer::updateRedTip() {
    const auto& events = DataManager::promotions().promotionLayerData;
    for (size_t i = 0; i < _ids.size(); ++i) {
        const auto event = events.find(_ids[i]);
        showRedTip(_tabs->getRadioButtons()[i].get(),
                   event != events.end() && event->second.state == PromotionState::Claimable);
    }
}

std::shared_ptr<Node> PromotionLayer::getRightLayer(int eventId) const {
    const Size room{PromotionPage::PageSize.width, _content->height() - 2 * PaneMargin};
    const auto page = std::ranges::find(Pages, eventId, &EventPage::id);
    return page == std::end(Pages) ? std::make_shared<PromotionInfoLayer>(eventId, room) : page->create(room);
}

void PromotionLayer::showNote(const LocalText& text) {
    showPage(label(text, Style::Body.in(Palette::Silver), PromotionPage::PageSize.width - 60));
    _shown = 0;
}

void PromotionLayer::showPage(std::shared_ptr<Node> page) {
    _content->removeAllChildren();
    if (page) _content->addChild(std::move(page), pinTo(*_content, Anchor::Center));
}
