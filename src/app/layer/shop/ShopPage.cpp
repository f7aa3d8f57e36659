#include "app/layer/shop/ShopPage.h"

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/shop/ShopBuyDialog.h"
#include "app/layer/shop/ShopMassive.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/Pictures.h"
#include "varogame/Look.h"

namespace {
constexpr int ConfirmationZ = 10;

std::shared_ptr<ShopScrollView> createSections(const Rect& column) {
    Pictures::loadSheet("plist/ui_shop");
    const float scale = std::min(1.f, column.width / ShopMassive::Width);
    const auto sections = std::make_shared<ShopScrollView>(Size{ShopMassive::Width, column.height / scale});
    sections->setScale(scale);
    return sections;
}

bool sells(const GC_SHOPPING_ITEMS& list, int shopId) {
    return std::ranges::any_of(list.sales, [shopId](const record::UserShop& page) {
        return std::ranges::any_of(page.subpages, [shopId](const record::SubPageMsg& subpage) {
            return findIn(subpage.shopItems, shopId, &record::ShopItemMsg::id) != nullptr;
        });
    });
}
} // namespace

ShopPage::ShopPage(const Rect& column) : _sections(createSections(column)) {
    addChild(_sections, column.origin());
    _emptyHint = addChild(label("ShopIsEmpty", Style::Body, column.width), column.center());
    _emptyHint->setVisible(false); // nobody knows before the list has come
    pushEventListener<ADD_SHOP_BUY_DIALOG>(this, &ShopPage::receiveAddShopBuyDialog);
    pushEventListener<REMOVE_SHOP_BUY_DIALOG>([this] { receiveRemoveShopBuyDialog(); });
    pushEventListener<GC_SHOPPING_ITEMS>(this, &ShopPage::receiveList);
    pushEventListener<SHOP_CHECK_LAYOUT>([this] { CheckLayout(); });
    pushEventListener<REMOVE_SHOP_SCROLLVIEW_ITEM>(
        [this](const REMOVE_SHOP_SCROLLVIEW_ITEM& event) { _sections->removeContent(*event.node); });
}

void ShopPage::receiveList(const GC_SHOPPING_ITEMS& list) {
    DataManager::setShopDataTable(list);
    const ShopScrollView::Place before = _wanted.tag ? std::exchange(_wanted, {}) : _sections->place();
    fill();
    updateHint();
    _sections->returnTo(before);
    if (!_buyDialog || sells(list, _buyDialog->shopId())) return;
    receiveRemoveShopBuyDialog();
    Toast::show("OfferHasEnded");
}

void ShopPage::readList() {
    ShopDataManager::getInstance().initData(ShopDataManager::formatData(DataManager::getShopDataTable()));
}

void ShopPage::addSection(const std::shared_ptr<ShopMassiveData>& section) {
    _sections->addContent(std::make_shared<ShopMassive>(section), section->Source().title->number);
    updateHint();
}

void ShopPage::CheckLayout() {
    const ShopScrollView::Place before = _sections->place();
    _sections->removeContentsIf([](const Node& content) {
        const auto* section = dynamic_cast<const ShopMassive*>(&content);
        return section && !section->CanVisible();
    });
    if (before.tag && _sections->place().tag != before.tag) _wanted = before;
    updateHint();
}

void ShopPage::updateHint() { _emptyHint->setVisible(_sections->tags().empty()); }

int ShopPage::titleOf(ShopDefined::PageTypes page) {
    using ShopDefined::PageTypes;
    namespace Titles = ShopDefinition::Titles;
    switch (page) {
        case PageTypes::Box:
            return Titles::Boxes;
        case PageTypes::Gems:
            return Titles::Gems;
        case PageTypes::Coins:
            return Titles::Coins;
        default:
            return Titles::Deals;
    }
}

void ShopPage::scrollTo(int title) { _sections->scrollToTagPos(title); }
void ShopPage::scrollToGem() { scrollTo(ShopDefinition::Titles::Gems); }

void ShopPage::receiveAddShopBuyDialog(const ADD_SHOP_BUY_DIALOG& event) {
    receiveRemoveShopBuyDialog();
    const auto dialog = event.dialogType <= 1 ? std::make_shared<ShopBuyDialog>(*event.itemData)
                                              : ShopBuyDialog::CreateByList(event.list, *event.buyData);
    _buyDialog = addChild(dialog, {.at = Director::center(), .z = ConfirmationZ}).get();
}

void ShopPage::receiveRemoveShopBuyDialog() {
    if (_buyDialog) _buyDialog->removeFromParent();
    _buyDialog = nullptr;
}
