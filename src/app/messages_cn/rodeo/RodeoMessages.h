// The shooting range: duels, attempts, lives and exchange shops.
#pragma once

#include "app/messages_cn/Declare.h"

// A negative `limit` means none. `costType`: 27 points, 28 gold tickets, 29 silver tickets.
RECORD(RodeoShopItem, (Int, id), (Int, itemType), (Int, itemId), (Int, itemNum), (Int, buyTimes), (Int, limit),
       (Int, costType), (Int, costNum))
RECORD(RodeoShop, (Int, shopType), (LIST(RodeoShopItem), shopItems))
// `attackScope` is "width:height", `moveRoute` "end_stand_speed,...". `canBiHit` 0: the level can't be won.
RECORD(RodeoInfo, (Int, index), (Int, monsterId), (Int, appearTime), (Int, gunMoveSpeed), (Int, gunMoveRange),
       (Int, bulletRange), (Double, bulletSpeed), (Double, shootDelay), (String, attackScope), (String, moveRoute),
       (Int, rewardItemType), (Int, rewardItemId), (Int, rewardItemNum), (Byte, rewardDouble), (Byte, canBiHit))

MESSAGE(CG_GET_RODEO_INFO_MESSAGE, 101901, Logic, plain)
MESSAGE(GC_GET_RODEO_INFO_MESSAGE, 101902, Logic, plain, (Int, intergral), (Int, goldTrophy), (Int, silverTrophy),
        (Int, free), (Int, leftTimes), (Int, timesCost), (LIST(RodeoShop), rodeoShops))
MESSAGE(CG_BUY_RODEO_TIMES_MESSAGE, 101903, Logic, plain, (Int, buyTimes))
MESSAGE(GC_BUY_RODEO_TIMES_MESSAGE, 101904, Logic, plain, (Int, errorCode), (String, errorMessage), (Int, leftTimes),
        (Int, buyTimesCost))
MESSAGE(CG_RODEO_START_MESSAGE, 101905, Logic, plain)
MESSAGE(GC_RODEO_START_MESSAGE, 101906, Logic, plain, (Int, errorCode), (String, errorMessage), (Int, leftTimes),
        (Int, lifeTimes), (Int, buylifeCost), (Int, freeTimes), (LIST(RodeoInfo), rodeoInfos))
MESSAGE(CG_BUY_RODEO_LIFE_MESSAGE, 101907, Logic, plain, (Int, index))
MESSAGE(GC_BUY_RODEO_LIFE_MESSAGE, 101908, Logic, plain, (Int, errorCode), (String, errorMessage), (Int, leftTimes),
        (Int, lifeTimes), (Int, buylifeCost), (LIST(RodeoInfo), rodeoInfos))
MESSAGE(CG_GET_RODEO_REWARD_MESSAGE, 101909, Logic, plain, (Int, maxIndex))
MESSAGE(GC_GET_RODEO_REWARD_MESSAGE, 101910, Logic, plain, (Int, errorCode), (String, errorMessage), (Int, intergral),
        (Int, goldTrophy), (Int, silverTrophy), (Int, rewardIndex))
MESSAGE(CG_BUY_RODEO_SHOPITEM_MESSAGE, 101911, Logic, plain, (Int, id), (Secret, phoneNum), (Secret, qq),
        (Secret, weiXin))
MESSAGE(GC_BUY_RODEO_SHOPITEM_MESSAGE, 101912, Logic, plain, (Int, errorCode), (String, errorMessage), (Int, intergral),
        (Int, goldTrophy), (Int, silverTrophy), (Int, shopType), (RodeoShopItem, shopItem))
