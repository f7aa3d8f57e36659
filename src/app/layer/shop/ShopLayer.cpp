#include "app/layer/shop/ShopLayer.h"

#include "app/layer/shop/ShopMassive.h"
#include "app/layer/shop/ShopScrollView.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/data/DataManager.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"

namespace {
constexpr Size GiftPanel{418, 507};
constexpr float ColumnGap = 30;

// Both columns together are centered on the page, and scaled down if the page is narrow.
struct Columns {
    float scale;
    Vec2 left; // the center of the left column
    Rect right;

    Columns() {
        const Rect body = PageFrame::body();
        constexpr float Whole = GiftPanel.width + ColumnGap + ShopMassive::Width;
        scale = std::min(1.f, (body.width - ColumnGap) / Whole);
        const float edge = body.center().x - Whole * scale / 2;
        left = {edge + GiftPanel.width * scale / 2, body.center().y};
        right = {edge + (GiftPanel.width + ColumnGap) * scale, body.y, ShopMassive::Width * scale, body.height};
    }
};

std::shared_ptr<Node> createWelcome() {
    const auto panel = NineSlice::create("#main_panel.png", GiftPanel);
    const auto hint = LocalText("随着游戏的进行，商店将解锁更多活动!,");
    panel->addChild(column({fit(Sprite::create("#shop_promotion_title1.png"), {370, 240}),
                            label("欢迎来到商店", {36, Colors::White, 3, Colors::Black}, 380),
                            paragraph(hint, {26}, {330, 70}, Align::Center),
                            paragraph("记得多来逛逛看看有什么新商品!", {26}, {330, 70}, Align::Center)},
                           14),
                    panel->size().center());
    return panel;
}
} // namespace

ShopLayer::ShopLayer() : ShopPage(Columns().right) {
    addChild(PageFrame::create("shop", [] { G_ViewManager::Pop(); }), -1);
    fill();
    updateHint();
    _sections->jumpToTop();
    if (std::exchange(DataManager::showShopTag(), false)) scrollToGem();
}

void ShopLayer::fill() {
    readList();
    const ShopDataManager& shop = ShopDataManager::getInstance();
    _gift = shop.leftData().isEmpty() ? nullptr : std::make_shared<ShopMassive>(shop.leftData().at(1), GiftPanel.width);
    showLeftColumn();
    _sections->clear();
    for (const auto& section : shop.rightData()) addSection(section);
}

void ShopLayer::showLeftColumn() {
    const Columns columns;
    if (_leftPanel) _leftPanel->removeFromParent();
    _leftPanel = _gift ? _gift : createWelcome();
    addChild(_leftPanel, {.at = columns.left, .scale = columns.scale});
}

void ShopLayer::CheckLayout() {
    if (_gift && !_gift->CanVisible()) {
        _gift = nullptr;
        showLeftColumn();
    }
    ShopPage::CheckLayout();
}
