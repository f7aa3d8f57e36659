#include "game/ui/shop/ShopUtility.h"

#include "app/layer/box/layer/BaseOpenBox.h"
#include "app/layer/box/layer/GetRewardLayer.h"
#include "app/layer/main/mode/GetItemEffectManager.h"
#include "app/layer/shop/ShopLayer.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/layer/task/TaskLayer.h"
#include "app/scenes/MainScene.h"
#include "app/utility/GameInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/Announcements.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopView.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace G_ShopUtility {

void GoTo(ShopDefined::PageTypes page) {
    if (auto* shop = dynamic_cast<ShopPage*>(&G_ViewManager::ViewHead())) return shop->GoTo(page);
    if (!Globe::get<classic::MainScene>()) return G_ViewManager::Push(ShopView::Create(page));
    const auto shop = std::make_shared<ShopLayer>();
    G_ViewManager::Push(shop);
    shop->GoTo(page);
}

void GoForGems() { GameInfo::getEnableIAP() ? GoToGemsTag() : G_ViewManager::Push(std::make_shared<TaskLayer>()); }

void Own(int itemType, int itemId) { ShopDataManager::getInstance().own(itemType, itemId); }

namespace {
void showCard(const Goods& goods) {
    namespace Types = ShopDefined::ItemTypes;
    if (!OpenBoxDefined::HasCard(goods.itemType))
        return showRewards({{.itemType = goods.itemType, .id = goods.itemId, .count = goods.itemNum}});
    const bool isWorn = goods.itemType == Types::Flag || goods.itemType == Types::Parachute;
    if (isWorn || goods.itemType == Types::Paint) {
        OpenBoxDefined::RewardMessage message;
        message.rewards = {{.id = goods.itemId, .itemType = goods.itemType, .count = goods.itemNum}};
        return G_ViewManager::Push(GetRewardLayer::Create(message));
    }
    const auto card = GetItemEffectManager::createGetLayer({.type = OpenBoxDefined::ConverItemType(goods.itemType),
                                                            .id = goods.itemId,
                                                            .count = goods.itemNum,
                                                            .itemForId = goods.itemForId});
    if (!card) return;
    card->setPosition(Director::center());
    G_ViewManager::Add(card);
}
} // namespace

void OpenGetRewardLayer(const Goods& goods) {
    Announcements::showInLobby([goods] { showCard(goods); });
}

ItemTextInfo GetInfo(int itemType, int itemId) {
    namespace Types = ShopDefined::ItemTypes;
    switch (itemType) {
        case Types::Gems:
            return {i18n::text("gem")};
        case Types::Coins:
            return {i18n::text("gold")};
        case Types::Brawler:
            return i18n::getRoleInfo(itemId);
        case Types::Weapon:
        case Types::Paint:
            return i18n::getWeaponInfo(itemId);
        default:
            return i18n::getItemInfo(itemId);
    }
}

std::shared_ptr<Node> CreateItemBg() {
    const auto cell = NineSlice::create("#item_bg.png", {204, 270});
    cell->setAnchor(Anchor::Center);
    return cell;
}

std::shared_ptr<Node> CreateStateLabel() { return label("已购买", Style::Body.in(Colors::Black), 170); }

std::shared_ptr<Node> CreatePrice(bool inGems, int price, float iconScale, float numberScale) {
    return row({fit(Sprite::create(inGems ? "#main_gem.png" : "#main_gold.png"), Size{60, 60} * iconScale),
                label(ReadyText(price), {40 * numberScale})},
               4);
}

} // namespace G_ShopUtility
