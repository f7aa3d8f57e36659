#include "app/layer/shop/ShopItem.h"

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/layer/shop/model/ShopModelManager.h"
#include "app/manager/EventManager.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/shop/ShopModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float PriceHeight = 47;
constexpr float ShelfBottom = 77;
constexpr float ShelfInset = 10;
constexpr int SoldOutOpacity = 130;
constexpr int PackageForm = 2;
constexpr Size ContentsCell{122, 132};
constexpr float ContentsScale = 0.62f;

std::shared_ptr<Node> createShelf(Size card) {
    const auto ground = NineSlice::create("#item_bg.png", card);
    const Size shelf{card.width - 2 * ShelfInset, card.height - ShelfBottom - ShelfInset};
    ground->addChild(NineSlice::create("#shop_light.png", shelf), Vec2{card.width / 2, ShelfBottom + shelf.height / 2});
    return ground;
}

// Puts the price into a box as wide as its visible parts, strikethrough included.
std::shared_ptr<Node> boxed(const std::shared_ptr<PriceNode>& price) {
    float left = 0, right = 0;
    for (const auto& part : price->children()) {
        if (!part->isVisible()) continue;
        left = std::min(left, part->boundingBox().x);
        right = std::max(right, part->boundingBox().right());
    }
    const auto box = Node::create(Size{right - left, 60} * price->scale());
    box->addChild(price, box->size().center() - Vec2{(left + right) / 2 * price->scale(), 0});
    return box;
}

// The package's contents in a grid that fits into `width`.
std::shared_ptr<Node> createContents(const ShopItemData& package, float width) {
    Nodes cells;
    for (const ShopItemRow& row : ShopDataManager::ParsePackage(package.Info().id)) {
        const auto cell = Node::create(ContentsCell);
        const auto picture = ShopModelManager::getShopItemNodeBy(ShopItemData(row));
        if (picture) cell->addChild(picture, {.at = ContentsCell.center() - Vec2{0, 24}, .scale = ContentsScale});
        cells.push_back(cell);
    }
    const auto shelf = Node::create();
    const auto things = shelf->addChild(grid(cells, std::max(1, static_cast<int>(width / ContentsCell.width))));
    things->setPosition({0, (ShelfBottom - ShelfInset) / 2});
    shelf->setSize(things->size());
    return shelf;
}
} // namespace

ShopItem::ShopItem(std::shared_ptr<ShopItemData> data)
    : ShopItem(data, CardSize, ShopModelManager::getShopItemNodeBy(*data)) {}

ShopItem::ShopItem(std::shared_ptr<ShopItemData> data, Size size, const std::shared_ptr<Node>& content)
    : _data(std::move(data)), _content(content) {
    setSize(size);
    setAnchor(Anchor::Center);
    _face = createShelf(size);
    const auto button = addChild(ButtonFactory::faceButton(_face, [this] { tapped(); }), size.center());
    button->setEnableScroll(true);
    if (content) _face->addChild(content, size.center());
    addPrice();
    updateBoughtNum();
    keep(_data->bought.bind([this](int) { updateBoughtNum(); }));
    keep(_data->owned.bind([this](bool) { updateBoughtNum(); }));
}

void ShopItem::addPrice() {
    const ShopItemRow& info = _data->Info();
    Nodes prices{boxed(getPriceNodeBy(info.price, info.priceType))};
    if (info.originalPrice != info.price)
        prices.push_back(boxed(getOriginPriceNodeBy(info.originalPrice, info.priceType)));
    const Vec2 middle{width() / 2, PriceHeight};
    _price = _face->addChild(row(prices, 14), middle);
    _price->setScale(std::min(1.f, (width() - 24) / _price->width()));
    const char* text = _data->IsFree() ? "已领取" : "已购买";
    _state = _face->addChild(
        row({fit(Sprite::create("#shop_bought.png"), {32, 32}), label(text, Style::Body.in(Colors::Black), 130)}, 6),
        middle - Vec2{0, 4});
}

void ShopItem::updateBoughtNum() {
    const bool isSoldOut = _data->IsLimitReached();
    _price->setVisible(!isSoldOut);
    _state->setVisible(isSoldOut);
    if (!_content) return;
    _content->cascadeOpacityThroughout();
    _content->setOpacity(isSoldOut ? SoldOutOpacity : 255);
}

void ShopItem::tapped() {
    if (_data->IsLimitReached()) return Toast::show(_data->IsFree() ? "您已经领取过" : "您已经购买过");
    if (_data->IsForMoney()) return Toast::show("notopen");
    if (!_data->IsFree()) return askToConfirm();
    const ShopItemRow& info = _data->Info();
    G_ShopModule::Buy(CG_BUY_ITEM{.pageType = info.pageType, .id = info.shopId, .number = 1});
}

void ShopItem::askToConfirm() { EventManager::dispatchEvent(ADD_SHOP_BUY_DIALOG{.itemData = _data.get()}); }

ShopBigItem::ShopBigItem(std::shared_ptr<ShopItemData> data)
    : ShopItem(data, CardSize, ShopModelManager::getShopBigItemNodeBy(*data)) {}

ShopPackageItem::ShopPackageItem(std::shared_ptr<ShopItemData> data, float width)
    : ShopPackageItem(data, width, createContents(*data, width - 2 * ShelfInset)) {}

ShopPackageItem::ShopPackageItem(const std::shared_ptr<ShopItemData>& data, float width,
                                 const std::shared_ptr<Node>& contents)
    : ShopItem(data, {width, contents->height() + ShelfBottom + 3 * ShelfInset}, contents) {}

void ShopPackageItem::askToConfirm() {
    const auto contents = ShopDataManager::CreatePackageItemData(ShopDataManager::ParsePackage(_data->Info().id));
    ADD_SHOP_BUY_DIALOG event{.dialogType = PackageForm, .buyData = _data.get()};
    for (const ShopMassiveData::Item& item : contents) event.list.push_back(item.get());
    EventManager::dispatchEvent(event);
}
