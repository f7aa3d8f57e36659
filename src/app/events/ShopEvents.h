// Events of the shop, the boxes, the lucky wheels, the trophy road and the shooting range.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <vector>

#include "app/events/Declare.h"

class Node;
class ShopItemData;
struct GC_BUY_ITEM;
struct GC_GET_REWARD;
struct GC_ROTARYING_TABLE;
struct GC_TURNING_TABLE;
struct LuckDrawEntry;

EVENT(SHOW_SHOP_LAYER)
EVENT(CHECK_SHOP_RED)
EVENT(SHOP_CHECK_LAYOUT)
EVENT(UPDATE_SHOP_ITEM, (const GC_BUY_ITEM*, data))
EVENT(UPDATE_SHOP_DOUBLE_PIECE)
EVENT(BUY_ROLE_ITEM, (int, itemId))
// A `dialogType` of 0 or 1 confirms the one offer `itemData`; any other shows `list`.
EVENT(ADD_SHOP_BUY_DIALOG, (int, dialogType), (ShopItemData*, itemData), (std::vector<ShopItemData*>, list),
      (ShopItemData*, buyData))
EVENT(REMOVE_SHOP_BUY_DIALOG)
EVENT(REMOVE_SHOP_SCROLLVIEW_ITEM, (Node*, node))
EVENT(ADD_SALES_PACKAGES_BUTTON)
EVENT(HALLOWEEN_BTN, (bool, visible))
// The server has credited bought gems.
EVENT(BUY_GEMS_SUCESS, (int, count))
// The lobby should show a reward that has been credited.
EVENT(SHOW_REWARD, (const GC_GET_REWARD*, reward))
EVENT(FIRST_PAY_STATE)
EVENT(PROMOTION_RED_TIP)

EVENT(CLICK_CUPS_BOX)
EVENT(CLICK_FRAGMENT_BOX)
EVENT(HONOR_PULL_SUCCESS)
EVENT(HONOR_UPDATE_PRIZE_STATE)

EVENT(LUCK_DRAW_ROTATE)
EVENT(LUCK_DRAW_STOP_ROTATE)
// Carries the reply of the dungeon wheel or that of the sports wheel.
EVENT(LUCK_DRAW_ACTION, (int, endId), (const GC_TURNING_TABLE*, source), (const GC_ROTARYING_TABLE*, sportsSource))
EVENT(LUCK_DRAW_MULTI_ITEM, (int, index), (const LuckDrawEntry*, itemData))
EVENT(LUCK_ENABLE_TOUCH_MASK)
EVENT(LUCK_LOCK_STATE, (bool, lock))
EVENT(LUCK_REFRESH)

// The shooting range: a duel's first attempt can begin; the player wants another duel; the running one can't go on.
EVENT(SHOOT_ON_START)
EVENT(SHOOT_AGAIN)
EVENT(SHOOTING_CLOSE)
// An attempt has failed.
EVENT(PopUpShootingTestBuyDialog)
// The server's answers to a start, to the purchase of a life, and to the settlement, which has been paid.
EVENT(SHOOT_START, (bool, begun))
EVENT(SHOOT_LIFE, (bool, bought))
EVENT(SHOOT_RESULT)
EVENT(CLOSE_EXCHANGE)
EVENT(CACHE_SHOOTING_BTN)
