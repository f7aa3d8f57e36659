// The shop's pages and purchases, the lucky draw, event and sales packages.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(PackageItemMsg, (Int, itemType), (Int, itemId), (Int, itemNum), (Byte, own))
// `costType`: 0 money, 1 gems, 2 gold, 3 unlock. `disPrice` is what is charged. `limitBought` -1: no limit.
RECORD(ShopItemMsg, (Int, id), (Short, itemType), (Int, itemId), (Int, itemNum), (Int, itemForType), (Int, itemForId),
       (Short, pageType), (Short, subPage), (Double, costRmb), (Double, disRmb), (Double, costType),
       (Double, costPrice), (Double, disPrice), (Short, bought), (Short, limitBought), (Byte, isHot), (Byte, isNew),
       (Byte, own), (Short, orderNum), (Long, cdTime), (Int, packageModel), (LIST(PackageItemMsg), packageItemMsg))
RECORD(SubPageMsg, (Int, subPage), (LIST(ShopItemMsg), shopItems))
RECORD(UserShop, (Short, pageType), (Short, sort), (LIST(SubPageMsg), subpages))
RECORD(LuckyReward, (Int, index), (Int, id), (Int, count), (Byte, owned))
RECORD(PackageShopItem, (Int, id), (Int, price), (Int, basePrice), (LIST(Int), packageItems), (LIST(Int), owned))
// `remainTime` is in milliseconds.
RECORD(SalesPackage, (Int, id), (Int, price), (Int, basePrice), (Int, remainTime))

MESSAGE(CG_GET_SHOPPING_ITEMS, 101410, Logic, plain)
MESSAGE(CG_BUY_ITEM, 101411, Logic, plain, (Byte, pageType), (Int, id), (Short, number))
// `errCode`: 0 bought, 1 refused, 3 short of gems, 4 VIP level too low.
MESSAGE(GC_BUY_ITEM, 101412, Logic, necessary, (Int, id), (Byte, errCode), (String, errMsg), (Int, itemCount),
        (Int, curGold), (Int, curGems), (Int, curFungible), (ShopItemMsg, item))
MESSAGE(CG_BUY_ITEM_WITH_GEMS, 101413, Logic, necessary, (Byte, pageType), (Int, id), (Short, number))
MESSAGE(CG_BUY_ROLE_ITEM, 101414, Logic, necessary, (Int, itemId), (Byte, itemType), (Int, number))
MESSAGE(GC_SHOPPING_ITEMS, 101415, Logic, plain, (LIST(UserShop), sales))
MESSAGE(GC_CARD_LIMIT, 101416, Logic, necessary, (Long, monthLimitTime), (Long, weekLimitTime))
MESSAGE(GC_CURRENT_CHIPS, 101417, Logic, necessary, (Int, roleChips), (Int, weaponChips), (Int, weaponSkinChips))
MESSAGE(CG_LUCKY_PAGE, 101418, Logic, necessary)
MESSAGE(GC_LUCKY_PAGE, 101419, Logic, necessary, (Short, luckyValue), (Byte, freeTimes), (Int, refreshTime),
        (Short, costGems1), (Short, costGems2), (LIST(LuckyReward), items))
MESSAGE(CG_LUCKY_OPEN, 101420, Logic, necessary, (Short, openCount))
MESSAGE(GC_LUCKY_OPEN, 101421, Logic, necessary, (Short, luckyValue), (Byte, freeTimes), (Int, refreshTime),
        (Int, curGold), (Int, curGems), (Int, curFungible), (Int, giftId), (Int, giftNum), (LIST(LuckyReward), items))
MESSAGE(CG_EVENT_PACKAGE_INFO, 101422, Logic, necessary, (Byte, autoSend))
MESSAGE(GC_EVENT_PACKAGE_INFO, 101423, Logic, necessary, (LIST(PackageShopItem), items))
MESSAGE(GC_BUY_ROLE_ITEM, 101424, Logic, necessary, (Int, itemId), (Byte, itemType), (Int, number), (Byte, errCode),
        (String, errMsg), (Int, curGold), (Int, curGems))
MESSAGE(CG_BUY_EVENT_PACKAGE, 101425, Logic, necessary, (Int, id))
MESSAGE(GC_BUY_EVENT_PACKAGE, 101426, Logic, necessary, (Int, curGems))
MESSAGE(CG_SALES_PACKAGES, 101427, Logic, necessary)
MESSAGE(GC_SALES_PACKAGES, 101428, Logic, necessary, (LIST(SalesPackage), packages))
MESSAGE(CG_SALES_PACKAGE_INFO, 101429, Logic, necessary, (Int, salesId))
MESSAGE(GC_SALES_PACKAGE_INFO, 101430, Logic, necessary, (Int, salesId), (Int, priceType), (Int, basePrice),
        (Int, salesPrice), (LIST(BoxItem), items))
MESSAGE(CG_BUY_SALES_PACKAGE, 101431, Logic, necessary, (Int, salesId), (Byte, confirm))
// `code`: 0 bought, 1 needs confirming, 2 refused.
MESSAGE(GC_BUY_SALES_PACKAGE, 101432, Logic, necessary, (Byte, code), (String, errorMsg), (Int, salesId),
        (Int, curGold), (Int, curGems), (Int, curFungible))
MESSAGE(GC_LUCKY_OPEN_FAIL, 101433, Logic, necessary, (String, errorMsg))
