#include "game/ui/shop/ShopModule.h"

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "game/ui/shop/ShopGrants.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "game/ui/shop/ShopUtility.h"

namespace G_ShopModule {
namespace {
namespace Types = ShopDefinition::ItemTypes;

enum Outcome { Bought, Refused, ShortOfGems = 3 };

// Whether the contents come as a reward of their own, with the balances.
bool holdsRewards(int itemType) { return itemType == Types::Box || itemType == Types::Package; }

void receiveGoods(const GC_BUY_ITEM& reply) {
    GC_BUY_ITEM bought = reply;
    bought.item.own = 1;
    const record::ShopItemMsg& item = bought.item;
    if (holdsRewards(item.itemType)) {
        ShopGrants::Expect();
    } else {
        const int count = std::max(item.itemNum, reply.itemCount);
        G_ShopUtility::OpenGetRewardLayer({item.itemType, item.itemId, count, item.itemForId});
    }
    EventManager::dispatchEvent(REMOVE_SHOP_BUY_DIALOG{});
    EventManager::dispatchEvent(UPDATE_SHOP_ITEM{&bought});
    if (item.itemType == Types::Package) EventManager::dispatchEvent(SHOP_CHECK_LAYOUT{});
}

void receiveBuyItem(const GC_BUY_ITEM& reply) {
    switch (reply.errCode) {
        case Bought:
            return receiveGoods(reply);
        case Refused:
            DialogManager::openDialog<ShopTipDialog>({.content = LocalText(reply.errMsg)});
            return;
        case ShortOfGems:
            EventManager::dispatchEvent(REMOVE_SHOP_BUY_DIALOG{});
            DialogManager::openDialog<ShopTipDialog>(ShopTipDialog::GemsShort(LocalText(reply.errMsg)));
            return;
        default:
            Toast::show(LocalText(reply.errMsg));
    }
}

template <class Order>
bool ask(const Order& order, std::function<void()> onAnswered) {
    const auto finish = [onAnswered = std::move(onAnswered)] {
        if (onAnswered) onAnswered();
    };
    const auto onReply = [finish](const GC_BUY_ITEM& reply) {
        finish();
        receiveBuyItem(reply);
    };
    // The purchase may have succeeded, which the shop will show. The confirmation closes, so that nobody pays twice.
    const auto onGivenUp = [finish] {
        finish();
        EventManager::dispatchEvent(REMOVE_SHOP_BUY_DIALOG{});
    };
    if (!askServer<GC_BUY_ITEM>(order, onReply, {.onGivenUp = onGivenUp})) return false;
    ShopGrants::Begin();
    return true;
}
} // namespace

bool Buy(const CG_BUY_ITEM& order, std::function<void()> onAnswered) { return ask(order, std::move(onAnswered)); }
bool Buy(const CG_BUY_ITEM_WITH_GEMS& order, std::function<void()> onAnswered) {
    return ask(order, std::move(onAnswered));
}

void Refresh(std::function<void()> onList) {
    askServer<GC_SHOPPING_ITEMS>(CG_GET_SHOPPING_ITEMS{}, [onList = std::move(onList)](const GC_SHOPPING_ITEMS& list) {
        SetSource(list);
        if (onList) onList();
    });
}

void SetSource(const GC_SHOPPING_ITEMS& list) { DataManager::setShopDataTable(list); }

void CheckPackageItemOwned(const GC_GET_BOX_REWARD& grant) {
    for (const record::Reward& reward : grant.rewards) G_ShopUtility::Own(reward.itemType, reward.id);
}

} // namespace G_ShopModule
