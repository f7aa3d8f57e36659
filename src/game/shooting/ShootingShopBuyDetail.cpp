#include "game/shooting/ShootingShopBuyDetail.h"

#include "engine/Director.h"
#include "engine/Pictures.h"
#include "engine/ui/Arrange.h"
#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingShopModule.h"
#include "game/ui/shop/ShopBuyFactory.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Vec2 GoodsPlace{-190, 40};
constexpr Vec2 BuyPlace{0, -205};
constexpr Vec2 LeftPlace{0, -130};

int countLeft(const ShootingShopItemVM& item) {
    return item.Limit() < 0 ? item.Limit() : std::max(0, item.Limit() - item.BuyTimes());
}
} // namespace

ShootingShopBuyDetail::ShootingShopBuyDetail(const Item& item) : _item(item), _left(countLeft(*item)) {
    Pictures::loadSheet("plist/ui_openbox");
    addChild(ButtonFactory::shade(), Director::center());
    const auto panel = addChild(ShopBuyFactory::CreateBgRoot(), Director::center());
    const auto close = [this] { removeFromParent(); };
    panel->closeButton->registerControlEventHandler(close);
    onBackKey(*this, close);
    _AddGoods(*panel);
    if (_left >= 0) _AddLeft(*panel);
    _AddBuyButton(*panel);
}

void ShootingShopBuyDetail::_AddGoods(Node& panel) {
    panel.addChild(Sprite::create("#open_box_light.png"), GoodsPlace)->setColor(Palette::Gold);
    panel.addChild(Sprite::create("#shop_shadow.png"), GoodsPlace - Vec2{0, 110});
    if (const auto goods = ShopBuyFactory::CreateItem(_item->Type(), _item->ItemId(), _item->Count()))
        panel.addChild(goods, GoodsPlace);
    panel.addChild(ShopBuyFactory::CreateBigDesc(_item->Type(), _item->ItemId(), _item->Count()));
}

void ShootingShopBuyDetail::_AddLeft(Node& panel) {
    panel.addChild(plate({222, 36}, Palette::shade(0.2f)), LeftPlace);
    const auto count = UIBMLabel::Create(
        {.text = _left, .font = NumberFont, .color = _left > 0 ? Color(104, 255, 111) : Color(255, 111, 104)});
    count->setScale(0.5f);
    panel.addChild(row({label("可兑换数量:", {20}, 160), count}, 6), LeftPlace);
}

void ShootingShopBuyDetail::_AddBuyButton(Node& panel) {
    constexpr Size Face{266, 86};
    const auto buy = panel.addChild(UIButton::create([this] { _OnClickBuy(); }), {.at = BuyPlace, .name = "buy"});
    buy->init9Sprite(_left == 0 ? "#pb_btn_02.png" : "#pb_btn_03.png", Face);
    buy->getNormalNode()->addChild(ShootingDefined::CreatePrice(*_item, 0.5f, 0.7f), Face.center());
    buy->setEnabled(_left != 0);
}

void ShootingShopBuyDetail::_OnClickBuy() {
    if (!_item->IsEnough()) return ShootingDefined::ShowNotEnoughTips(_item->CostType());
    _item->BuyItem();
    removeFromParent();
}
