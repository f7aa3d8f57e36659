#include "app/dialog/ConfirmBuyDialog.h"

#include "app/dialog/BuyRules.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "game/Enums.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"

ConfirmBuyDialog::ConfirmBuyDialog() {
    setBg({570, 370});
    setTitle("purchase_now");
    setCloseBtn();
}

void ConfirmBuyDialog::addPanel(Size size, Vec2 place, Color color) {
    _bg->addChild(NineSlice::create("#public_white_fillet.png", size), Vec2{_cx, _cy} + place)->setColor(color);
}

void ConfirmBuyDialog::addGoods(const Goods& goods, Offer offer) {
    _closeBtn->setPosition({_cx + 275, _cy + 165});
    addPanel({530, 271}, {0, -18}, DialogFrame::Panel);
    addPanel({530, 127}, {0, -103}, DialogFrame::Foot);
    _bg->addChild(label(goods.name, {24, Colors::Black, 0}, 470), Vec2{_cx, _cy + 97});
    _bg->addChild(paragraph(goods.description, {20, goods.descriptionColor, 0}, {470, 100}, Align::Center),
                  Vec2{_cx, _cy + 32});
    const std::string_view icon = BuyParts::currencyIcon(offer.currency);
    _bg->addChild(BuyParts::price(icon, 0.5f, offer.price, 20), {.at = Vec2{_cx, _cy - 62}, .anchor = Anchor::Center});
    addBuyBtn(155, {0, -110}, std::move(offer));
}

void ConfirmBuyDialog::addBuyBtn(float width, Vec2 place, Offer offer) {
    _buyBtn = _bg->addChild(ButtonFactory::createNormalYellowLabelButton(
                                Size{width, 62}, "buy", [this, offer = std::move(offer)] { pay(offer); }),
                            {.at = Vec2{_cx, _cy} + place, .name = "buy"});
}

void ConfirmBuyDialog::pay(const Offer& offer) {
    const bool isGems = offer.currency == ItemType::GEM;
    if (!isGems && offer.currency != ItemType::GOLD) return;
    if (offer.price <= (isGems ? UserInfo::getUserGem() : UserInfo::getUserGold())) {
        offer.buy();
        return closeCallback();
    }
    closeCallback();
    offerShop(offer.currency);
}
