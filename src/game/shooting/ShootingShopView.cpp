#include "game/shooting/ShootingShopView.h"

#include "engine/Director.h"
#include "engine/Pictures.h"
#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingShopItem.h"
#include "varogame/BackKey.h"
#include "varogame/BindTableView.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr TableLayout Shelves{.viewSize = {919, 514},
                              .cellSize = ShootingShopItem::CellSize,
                              .count = 4,
                              .space = 30,
                              .lineSpace = 20,
                              .top = 15};
constexpr Vec2 ShelvesCentre{0, -27};
} // namespace

ShootingShopView::ShootingShopView(const ShootingShopItemListVM& shop) {
    Pictures::loadSheet("plist/ui_shop");
    addChild(ButtonFactory::shade(), Director::center());
    const auto root = ShootingDefined::CreateShopRoot(ShootingDefined::ShopTitle(shop.Type()));
    addChild(root.node);
    const auto close = [this] { removeFromParent(); };
    root.closeButton->registerControlEventHandler(close);
    onBackKey(*this, close);

    const auto table = BindTableView<ShootingShopItem::Item, ShootingShopItem>::create(Shelves);
    const auto createCell = [list = table.get()] {
        const auto cell = ShootingShopItem::Create();
        cell->SetTouchParent(list);
        return cell;
    };
    table->init(shop.List(), createCell,
                [](ShootingShopItem& cell, const ShootingShopItem::Item& item, CellPlace) { cell.SetVM(item); });
    root.node->addChild(table, ShelvesCentre - Shelves.viewSize.center());
}
