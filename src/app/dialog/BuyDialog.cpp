#include "app/dialog/BuyDialog.h"

#include "app/ui/GeneralButton.h"
#include "app/ui/ItemIcons.h"
#include "engine/NineSlice.h"
#include "game/Enums.h"

namespace {
constexpr float ButtonRow = -105; // from the frame's center
// By how many buttons there are.
const std::vector<float> BtnPosTable[] = {{}, {0}, {-120, 120}, {-180, 0, 190}};

float iconScaleOf(int itemType) {
    if (itemType == ItemType::SKIN) return 1;
    return itemType == ItemType::WEAPON || itemType == ItemType::WEAPON_SKIN ? 0.4f : 0.5f;
}
} // namespace

BuyDialog::BuyDialog(Data data) {
    setBg({570, 370});
    setTitle("buy");
    if (data.itemData) initData(*data.itemData);
    setCloseBtn();
}

void BuyDialog::initData(const BuyItem& item) {
    _item = item;
    BuyParts::addItem(*_bg, item, iconScaleOf(item.itemType));
    initGoldBtn(item);
    initGemBtn(item);
    initFungible(item);
    initBtnPos();
}

void BuyDialog::initGoldBtn(const BuyItem& item) {
    if (item.itemStuff == 0)
        return addPriceBtn(ItemType::GOLD, item.goldPrice, BuyParts::currencyIcon(ItemType::GOLD), 0.5f, "buy");
    const std::string shards = "#" + getIconFrameNameBy(item.itemStuff).value_or("");
    addPriceBtn(ItemType::GOLD, item.goldPrice, shards, 0.3f, "exchange");
}

void BuyDialog::initGemBtn(const BuyItem& item) {
    addPriceBtn(ItemType::GEM, item.diamondPrice, BuyParts::currencyIcon(ItemType::GEM), 0.5f, "buy");
}

void BuyDialog::initFungible(const BuyItem& item) {
    addPriceBtn(ItemType::FUNGIBLE, item.fungiblePrice, BuyParts::currencyIcon(ItemType::FUNGIBLE), 0.5f, "buy");
}

void BuyDialog::addPriceBtn(int currency, int price, std::string_view icon, float iconScale, const LocalText& text) {
    if (price <= 0) return;
    const auto node = _bg->addChild(Node::create());
    node->addChild(BuyParts::price(icon, iconScale, price, 20), {.at = Vec2{0, 50}, .anchor = Anchor::Center});
    const auto button = node->addChild(
        getGeneralButton({.text = text, .buttonSize = {155, 70}, .clickSelector = [this](const UIButton& pressed) {
                              sureCallback(pressed);
                          }}));
    button->setTag(currency);
    button->setName(fmt::format("price_{}", currency));
    _buttons.push_back({currency, price, node});
}

void BuyDialog::initBtnPos() {
    const std::vector<float>& places = BtnPosTable[_buttons.size()];
    for (size_t i = 0; i < _buttons.size(); ++i) _buttons[i].node->setPosition({_cx + places[i], _cy + ButtonRow});
}

void BuyDialog::sureCallback(const UIButton& button) {
    if (_item.itemStuff != 0) return requestPurchase(_item.id, 1);
    const auto pressed = std::ranges::find(_buttons, button.tag(), &PriceButton::currency);
    if (button.tag() == ItemType::GEM) buyByGem(*this, pressed->price);
    if (button.tag() == ItemType::GOLD) buyByGold(*this, pressed->price);
    if (button.tag() == ItemType::FUNGIBLE) buyByFungible(*this, pressed->price);
}
