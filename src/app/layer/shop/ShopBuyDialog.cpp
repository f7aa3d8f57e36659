#include "app/layer/shop/ShopBuyDialog.h"

#include "app/events/ShopEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/shop/model/ShopModelManager.h"
#include "app/manager/EventManager.h"
#include "app/scenes/MainScene.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopModule.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/Globe.h"

namespace {
namespace Types = ShopDefinition::ItemTypes;

constexpr Size CardSize{832, 562};
constexpr Size Face{266, 273}, WideFace{600, 273};
constexpr float FaceGap = 10;
constexpr size_t FullSized = 3; // more cards would stand out of the frame
constexpr float RowWidth = CardSize.width - 40;
constexpr float TurnTime = 0.12f;

LocalText describe(const ShopItemRow& offer) {
    const auto named = [](const ItemTextInfo& info) {
        return ReadyText(fmt::format("{}: {}", info.name, info.description));
    };
    switch (offer.itemType) {
        case Types::Weapon:
            return named(i18n::getWeaponInfo(offer.id));
        case Types::Brawler:
            return named(i18n::getRoleInfo(offer.id));
        case Types::Dance:
            return named(i18n::getItemInfo(offer.id));
        case Types::Box:
            // Only the small box has a text of its own for each lobby.
            if (offer.id == ShopDefinition::SmallBox && !Globe::get<classic::MainScene>()) return "VillageBoxUse";
            return ShopDefinition::ShopItemInfo(offer.id);
        case ItemType::WEAPONS_PIECE:
            return ReadyText(i18n::text("ShopShardsUse", {i18n::GunInfo(offer.id).name}));
        case ItemType::ORE:
        case ItemType::PVP_PROP:
            return named(i18n::getItemInfo(offer.id));
        case ItemType::SKYDIVING:
            return "ParachuteUse";
        case ItemType::FLAG:
            return ReadyText(i18n::text("FlagsUse", {offer.count}));
        case ItemType::WEAPON_SKIN:
            return "WeaponSkinUse";
        default:
            return ShopDefinition::ShopItemInfo(offer.itemType);
    }
}

std::shared_ptr<NineSlice> createFace(Size size) {
    const auto face = NineSlice::create("#item_bg.png", size);
    face->addChild(NineSlice::create("#shop_light.png", {size.width - 24, size.height - 24}), size.center());
    return face;
}

Action turn(float width, float height) { return Actions::scaleTo(TurnTime, width, height); }
} // namespace

ShopBuyDialog::ShopBuyDialog(const ShopItemData& data) : ShopBuyDialog({&data}, data) {}

std::shared_ptr<ShopBuyDialog> ShopBuyDialog::CreateByList(const std::vector<ShopItemData*>& list,
                                                           const ShopItemData& buyData) {
    return std::make_shared<ShopBuyDialog>(std::vector<const ShopItemData*>(list.begin(), list.end()), buyData);
}

ShopBuyDialog::ShopBuyDialog(const std::vector<const ShopItemData*>& list, const ShopItemData& buyData)
    : _shopId(buyData.Info().shopId),
      _faceSize(buyData.Info().independent && buyData.Info().itemType == Types::DoubleBoxPiece ? WideFace : Face) {
    addFrame();
    addCards(list);
    initBuyButton(buyData);
    onBackKey(*this, [] { EventManager::dispatchEvent(REMOVE_SHOP_BUY_DIALOG{}); });
}

void ShopBuyDialog::addFrame() {
    addChild(ButtonFactory::shade(0.47f));
    const auto card = addChild(DialogFrame::create(CardSize));
    DialogFrame::addBar(*card, "确认购买", {818, 75}, 237, 3, 7);
    DialogFrame::addClose(*card, {372, 238}, [] { EventManager::dispatchEvent(REMOVE_SHOP_BUY_DIALOG{}); });
}

void ShopBuyDialog::addCards(const std::vector<const ShopItemData*>& list) {
    const auto shelf = addChild(Node::create());
    const float pitch = _faceSize.width + FaceGap;
    const float width = pitch * static_cast<float>(list.size()) - FaceGap;
    if (list.size() > FullSized) shelf->setScale(RowWidth / width);
    float x = (_faceSize.width - width) / 2;
    for (const ShopItemData* data : list) {
        _cards.push_back({data->Info().shopId, shelf->addChild(getItemButton(*data), Vec2{x, 0}),
                          shelf->addChild(getInfoButton(*data), Vec2{x, 0})});
        x += pitch;
    }
}

std::shared_ptr<UIButton> ShopBuyDialog::getItemButton(const ShopItemData& data) {
    const int shopId = data.Info().shopId;
    const auto face = createFace(_faceSize);
    const auto button = ButtonFactory::faceButton(face, [this, shopId] { turnOver(shopId, true); });
    const Vec2 middle = _faceSize.center();
    if (data.Info().independent) {
        if (const auto content = ShopModelManager::getShopBigItemNodeBy(data))
            face->addChild(content, {.at = middle - Vec2{0, 20}, .scale = 0.8f});
        button->setEnabled(false);
        return button;
    }
    if (const auto content = ShopModelManager::getShopItemNodeBy(data))
        face->addChild(content, {.at = middle - Vec2{0, 37}, .scale = 1.3f});
    face->addChild(Sprite::create("#main_tipbg_warning.png"), Vec2{246, 252});
    return button;
}

std::shared_ptr<UIButton> ShopBuyDialog::getInfoButton(const ShopItemData& data) {
    const int shopId = data.Info().shopId;
    const auto face = createFace(_faceSize);
    const auto button = ButtonFactory::faceButton(face, [this, shopId] { turnOver(shopId, false); });
    face->addChild(paragraph(describe(data.Info()), Style::Body, {220, 190}, Align::Center), _faceSize.center());
    button->setVisible(false);
    return button;
}

void ShopBuyDialog::initBuyButton(const ShopItemData& data) {
    const ShopItemRow& offer = data.Info();
    const CG_BUY_ITEM order{.pageType = offer.pageType, .id = offer.shopId, .number = 1};
    const auto button = addChild(UIButton::create([order, isForMoney = data.IsForMoney()] {
                                     if (isForMoney) return Toast::show("notopen");
                                     G_ShopModule::Buy(order);
                                 }),
                                 {.at = Vec2{0, -180}, .name = "buy"});
    button->init9Sprite("#pb_btn_03.png", {240, 82});
    button->getNormalNode()->addChild(getPriceNodeBy(offer.price, offer.priceType), Vec2{120, 46});
}

void ShopBuyDialog::turnOver(int shopId, bool toInfo) {
    const auto card = std::ranges::find(_cards, shopId, &Card::shopId);
    if (card == _cards.end()) return;
    const auto& [from, to] = toInfo ? std::tie(card->item, card->info) : std::tie(card->info, card->item);
    if (!from->isVisible() || from->runningActions() > 0) return;
    const auto show = [from = from.get(), to = to.get()] {
        from->setVisible(false);
        to->setVisible(true);
        to->setScale(0, 1);
        to->runAction(turn(1, 1));
    };
    from->runAction(Actions::sequence({turn(0, 1.2f), Actions::call(show)}));
}
