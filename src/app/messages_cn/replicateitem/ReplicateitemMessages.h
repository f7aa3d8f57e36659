// Items on a match's map: picking up, boxes, air drops and mechanisms.
#pragma once

#include "app/messages_cn/MatchRecords.h"

RECORD(ExpMapItem, (Int, key), (Short, x), (Short, y))

MESSAGE(CG_PICK_UP_ITEM, 100401, Battle, necessary, (Int, key))
MESSAGE(GC_PICK_UP_ITEM, 100402, Battle, necessary, (Long, userId), (Int, id), (Int, key))
MESSAGE(CG_DROP_ITEM, 100403, Battle, plain, (Int, key))
MESSAGE(GC_DROP_ITEM, 100404, Battle, necessary, (Long, userId), (MapItem, item))
// The item's `number` is how many the player holds afterwards.
MESSAGE(GC_EQUIP_ITEM, 100405, Battle, necessary, (Long, userId), (MapItem, item))
MESSAGE(CG_EQUIP_ITEM, 100406, Battle, necessary)
MESSAGE(CG_PICKUP_EXP, 100407, Battle, necessary, (Short, expId))
MESSAGE(GC_PICKUP_EXP, 100408, Battle, necessary, (Long, userId), (Short, expId))
MESSAGE(CG_FAIL_EXP, 100409, Battle, necessary, (Short, expId))
MESSAGE(GC_FAIL_EXP, 100410, Battle, necessary, (Long, userId), (Short, expId))
MESSAGE(CG_SUCCESS_EXP, 100411, Battle, necessary, (Short, expId))
MESSAGE(GC_SUCCESS_EXP, 100412, Battle, necessary, (Long, userId), (Short, expId))
MESSAGE(CG_PICKUP_DEAD_ITEM, 100413, Battle, necessary, (Short, id))
MESSAGE(GC_PICKUP_DEAD_ITEM, 100414, Battle, necessary, (Long, userId), (Short, id), (String, itemType))
MESSAGE(CG_OPEN_BOX, 100415, Battle, necessary, (Int, key))
MESSAGE(GC_OPEN_BOX, 100416, Battle, necessary, (Long, userId), (Int, key), (Byte, success), (Byte, isGold), (Short, x),
        (Short, y), (LIST(MapItem), items))
MESSAGE(CG_EQUIP_USED_ITEM, 100417, Battle, necessary, (Short, id1), (Short, id2))
MESSAGE(CG_TRIGGER, 100418, Battle, necessary, (String, tiggerName))
MESSAGE(GC_TRIGGER, 100419, Battle, necessary, (String, tiggerName))
MESSAGE(CG_TRIGGER_HIT, 100420, Battle, necessary, (String, tiggerName))
MESSAGE(CG_OPEN_BOX_START, 100421, Battle, necessary, (Int, key))
MESSAGE(CG_USE_GLASS, 100422, Battle, necessary, (Byte, state))
MESSAGE(GC_USE_GLASS, 100423, Battle, necessary, (Byte, state), (Long, userId))
MESSAGE(GC_ADD_ITEMS, 100424, Battle, necessary, (Byte, isAirDrop), (LIST(MapItem), item))
MESSAGE(GC_REMOVE_ITEM, 100425, Battle, necessary, (Long, userId), (Int, id), (Int, key), (Short, x), (Short, y))
MESSAGE(GC_CREATE_EXP, 100426, Battle, necessary, (Byte, isDeath), (LIST(ExpMapItem), expMap))
MESSAGE(GC_CHANGE_EXP, 100427, Battle, necessary, (Long, userId), (Float, exp), (Short, level), (Byte, isMaxLevel))
MESSAGE(GC_DEAD_DROP_ITEM, 100428, Battle, necessary, (Long, userId), (LIST(MapItem), items))
MESSAGE(GC_START_AIRBOX, 100429, Battle, necessary, (Float, beginPointX), (Float, beginPointY), (Float, boxPointX),
        (Float, boxPointY), (Short, planeSpeed), (Short, dropTime), (Short, dropCount))
MESSAGE(GC_ADD_EQUIP, 100430, Battle, necessary, (Long, userId), (LIST(MapItem), items))
