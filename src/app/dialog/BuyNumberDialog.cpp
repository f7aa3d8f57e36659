#include "app/dialog/BuyNumberDialog.h"

#include "engine/NineSlice.h"
#include "game/Enums.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/Look.h"

namespace {
constexpr float CountRow = -32; // from the frame's center
constexpr float PriceRowY = -79;
constexpr float SinglePriceY = -72;
} // namespace

BuyNumberDialog::BuyNumberDialog(Data data) {
    setBg({570, 400});
    setTitle("buy");
    if (data.itemData) initData(*data.itemData);
    setCancelBtn();
    setSureBtn();
}

void BuyNumberDialog::initData(const BuyItem& item) {
    _id = item.id;
    _maxCount = item.perBuyNumber;
    chooseCurrency(item);
    BuyParts::addItem(*_bg, item, item.itemType == ItemType::SKIN ? 1 : 0.5f);
    _maxCount > 1 ? initNumberBtn() : initBottomOne();
    setCount(1);
}

// If only one can be bought, it costs gold where gold buys it. Otherwise tokens come before gems, and gems before gold.
void BuyNumberDialog::chooseCurrency(const BuyItem& item) {
    const std::pair<int, int> prices[] = {
        {ItemType::GOLD, item.goldPrice}, {ItemType::GEM, item.diamondPrice}, {ItemType::FUNGIBLE, item.fungiblePrice}};
    for (const auto& [currency, price] : prices) {
        if (price <= 0) continue;
        _currency = currency;
        _price = price;
        if (_maxCount <= 1 && currency == ItemType::GOLD) return;
    }
}

void BuyNumberDialog::initNumberBtn() {
    _countLabel =
        _bg->addChild(label(1, {25, Colors::Black, 0}, 100), {.at = Vec2{_cx, _cy + CountRow}, .name = "count"});
    addStepButton(ReadyText("-"), -85, 56, "subtract", -1);
    addStepButton(ReadyText("+"), 85, 56, "add", 1);
    addStepButton("Max", 160, 78, "max", _maxCount);
    _priceRow = _bg->addChild(Node::create(), Vec2{_cx, _cy + PriceRowY});
}

void BuyNumberDialog::initBottomOne() {
    const Vec2 place{_cx, _cy + SinglePriceY};
    _bg->addChild(NineSlice::create("#public_white_fillet.png", {200, 40}), place)->setColor(DialogFrame::Panel);
    _priceRow = _bg->addChild(Node::create(), place);
}

void BuyNumberDialog::addStepButton(const LocalText& text, float x, float width, std::string_view name, int change) {
    const auto step = [this, change] { setCount(std::clamp(_count + change, 1, _maxCount)); };
    _bg->addChild(ButtonFactory::createNormalBlueLabelButton(Size{width, 46}, text, step, 20),
                  {.at = Vec2{_cx + x, _cy + CountRow}, .name = name});
}

void BuyNumberDialog::setCount(int count) {
    _count = count;
    if (_countLabel) _countLabel->setMyString(count);
    _priceRow->removeAllChildren();
    const auto total = BuyParts::price(BuyParts::currencyIcon(_currency), 0.5f, int64_t{_price} * count, 25);
    _priceRow->addChild(total, {.anchor = Anchor::Center});
}

void BuyNumberDialog::sureCallback() {
    if (_id != 0) requestPurchase(_id, _count);
}
