#include "app/dialog/BuyRules.h"

#include "app/dialog/BuyDialog.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/manager/DialogManager.h"
#include "app/ui/ItemIcons.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopModule.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/DialogFrame.h"

namespace {
void sayShort(const LocalText& content, std::function<void(BaseDialog&)> onSure = {}) {
    DialogManager::openDialog<ShopTipDialog>({content, std::move(onSure)});
}
} // namespace

void offerShop(int currency, std::function<void()> onOpened) {
    const auto [content, lead] =
        currency == ItemType::GEM
            ? ShopTipDialog::GemsShort("NotEnoughDiamond")
            : ShopTipDialog::Data{"NotEnoughGold", [](BaseDialog&) { G_ShopUtility::GoToCoinsTag(); }};
    sayShort(content, [lead, onOpened = std::move(onOpened)](BaseDialog& dialog) {
        lead(dialog);
        if (onOpened) onOpened();
    });
}

void requestPurchase(int id, int number) { G_ShopModule::Buy(CG_BUY_ITEM{.id = id, .number = number}); }

void buyByGem(const BuyDialog& dialog, int64_t price) {
    if (UserInfo::getUserGem() >= price) return requestPurchase(dialog.id(), 1);
    offerShop(ItemType::GEM);
}

void buyByGold(BuyDialog& dialog, int64_t price) {
    if (UserInfo::getUserGold() >= price) return requestPurchase(dialog.id(), 1);
    offerShop(ItemType::GOLD, [buying = Weak<BuyDialog>(&dialog)] {
        // A shop that was open already lies below the dialog. A new one hides it until the player comes back.
        if (buying && buying->isVisibleAll()) buying->closeCallback();
    });
}

void buyByFungible(const BuyDialog& dialog, int64_t price) {
    const int64_t missing = price - UserInfo::getUserFungible();
    if (missing <= 0) return requestPurchase(dialog.id(), 1);
    if (missing > UserInfo::getUserGem()) return sayShort("NotEnoughFungible");
    sayShort({"NotEnoughFungibleIsGem", {missing}},
             [id = dialog.id()](BaseDialog&) { G_ShopModule::Buy(CG_BUY_ITEM_WITH_GEMS{.id = id, .number = 1}); });
}

namespace BuyParts {

std::string_view currencyIcon(int itemType) {
    if (itemType == ItemType::GEM) return "#pb_gem.png";
    return itemType == ItemType::FUNGIBLE ? "#pb_fungible.png" : "#pb_gold.png";
}

std::shared_ptr<Node> price(std::string_view icon, float iconScale, int64_t number, float fontSize) {
    const auto sprite = Sprite::create(icon);
    sprite->setScale(iconScale);
    return row({sprite, label(number, {fontSize, Colors::Black, 0})}, 6);
}

void addItem(Node& frame, const BuyItem& item, float iconScale) {
    const Vec2 middle{frame.width() / 2, frame.height() / 2};
    const auto panel = [&](Size size, Vec2 offset, Color color) {
        frame.addChild(NineSlice::create("#public_white_fillet.png", size), middle + offset)->setColor(color);
    };
    panel({530, 251}, {0, -8}, DialogFrame::Panel);
    panel({530, 130}, {0, -105}, DialogFrame::Foot);
    const Vec2 iconPlace{-190, 43};
    panel({100, 100}, iconPlace, DialogFrame::Foot);
    frame.addChild(getIconSpriteById(item.itemId, iconScale), middle + iconPlace);
    frame.addChild(label(item.name, {24, Colors::Black, 0}, 190),
                   {.at = middle + Vec2{-125, 73}, .anchor = Anchor::Left});
    const LocalText description = item.description.empty() ? "无" : item.description;
    frame.addChild(paragraph(description, {18, Palette::Slate, 0}, {370, 68}),
                   {.at = middle + Vec2{-125, 54}, .anchor = Anchor::TopLeft});
}

} // namespace BuyParts
