#include "game/shooting/ShootingShopItem.h"

#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingExchangeDialog.h"
#include "game/shooting/ShootingShopBuyDetail.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/ButtonFactory.h"

ShootingShopItem::ShootingShopItem() {
    setSize(CellSize);
    _button =
        addChild(ButtonFactory::faceButton(G_ShopUtility::CreateItemBg(), [this] { _OnClick(); }), CellSize.center());
    _button->setEnableScroll(true);
    _content = _button->getNormalNode()->addChild(Node::create(), _button->getNormalNode()->size().center());
}

void ShootingShopItem::SetTouchParent(Weak<Node> list) { _button->setTouchParent(list); }

void ShootingShopItem::SetVM(const Item& item) {
    constexpr Vec2 PricePlace{0, -103};
    _item = item;
    _content->removeAllChildren();
    if (const auto picture = ShootingDefined::CreateShopItem(*item)) _content->addChild(picture);
    const auto price = _content->addChild(ShootingDefined::CreatePrice(*item, 0.4f, 0.5f), PricePlace);
    const auto owned = _content->addChild(G_ShopUtility::CreateStateLabel(), PricePlace);
    _own = item->own.watch([price, owned](bool own) {
        price->setVisible(!own);
        owned->setVisible(own);
    });
}

void ShootingShopItem::_OnClick() {
    if (_item->IsOwn()) return;
    if (!_item->IsVirtual()) return G_ViewManager::Add(ShootingShopBuyDetail::Create(_item));
    if (!_item->IsEnough()) return ShootingDefined::ShowNotEnoughTips(_item->CostType());
    G_ViewManager::Add(ShootingExchangeDialog::Create(_item));
}
