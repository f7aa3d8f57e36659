#include "game/ui/shop/ShopView.h"

#include "app/layer/shop/ShopMassive.h"
#include "app/layer/shop/ShopScrollView.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "engine/Sprite.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopModule.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr float SideGap = 24;
constexpr Size SideTab{200, 62};
constexpr float StallRoom = 320; // the stall shows only if the side is this wide
constexpr Size Stall{300, 200};

float sideWidth() {
    const float free = PageFrame::body().width - ShopMassive::Width - 2 * SideGap;
    return std::clamp(free, SideTab.width, StallRoom);
}

Rect sectionsColumn() {
    const Rect body = PageFrame::body();
    const float whole = sideWidth() + SideGap + ShopMassive::Width;
    return {body.center().x + whole / 2 - ShopMassive::Width, body.y, ShopMassive::Width, body.height};
}
} // namespace

ShopView::ShopView(ShopDefined::PageTypes page) : ShopPage(sectionsColumn()) {
    beginAt(titleOf(page));
    addChild(PageFrame::create("shop", [] { G_ViewManager::Pop(); }), -1);
    const Rect column = sectionsColumn();
    const Rect side{column.x - SideGap - sideWidth(), column.y, sideWidth(), column.height};
    _side = addChild(Node::create(side.size()), side.origin());
    keep(_sections->onScrolled([this] { followScroll(); }));
    G_ShopModule::Refresh();
}

void ShopView::fill() {
    readList();
    _sections->clear();
    const ShopDataManager& shop = ShopDataManager::getInstance();
    for (const auto* column : {&shop.leftData(), &shop.rightData()}) {
        for (const auto& section : *column) addSection(section);
    }
    addTabs(_sections->tags());
}

void ShopView::addTabs(const std::vector<int>& titles) {
    _titles = titles;
    _side->removeAllChildren();
    RadioGroup::Params params{.buttons = {}, .buttonSize = SideTab, .direction = Direction::Vertical};
    for (const int title : titles) params.buttons.push_back({ShopDefinition::titleData(title)->name});
    params.eventHandler = [this](int index) { scrollTo(_titles[index - 1]); };
    _tabs = RadioGroup::create(params);
    const bool hasRoom = _side->width() >= StallRoom;
    const auto stall = hasRoom ? fit(Sprite::create("#shop_promotion_title1.png"), Stall) : nullptr;
    const float room = _side->height() - (hasRoom ? Stall.height + SideGap : 0) - 2 * SideGap;
    _side->addChild(column({stall, fit(_tabs, {SideTab.width, std::min(room, _tabs->height())})}, SideGap),
                    pinTo(*_side, Anchor::Top, {0, SideGap}));
    followScroll();
}

void ShopView::CheckLayout() {
    ShopPage::CheckLayout();
    if (_sections->tags() != _titles) addTabs(_sections->tags());
}

void ShopView::followScroll() {
    const auto shown = std::ranges::find(_titles, _sections->shownTag());
    if (_tabs && shown != _titles.end()) _tabs->setHighlightedByIndex(static_cast<int>(shown - _titles.begin()) + 1);
}
