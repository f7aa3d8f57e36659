// Keeping a match in step: the battle link's key check, the state digest, and messages that resend what differs.
#pragma once

#include "app/messages_cn/MatchRecords.h"

RECORD(PlayerBuffStates, (Long, userId), (Int, buffState), (Int, hotBuffState))
RECORD(PlayerEquipmentInfo, (Long, userId), (LIST(MapItem), items))
RECORD(BombZoneClient, (Short, id), (Long, userId), (Long, zoneId), (Float, zoneX), (Float, zoneY), (Float, zoneR),
       (Float, zoneTriggerR), (Short, keepTime), (Short, bombDelay))
RECORD(PlayerEquipLv, (Long, userId), (Int, equipLv))
RECORD(PlayerChoseBuffs, (Long, userId), (Int, buffState), (LIST(Buff), buffs))

// The digest: how many changes of each kind the client has applied. The server sends anew whatever differs.
MESSAGE(CG_BATTLE_STATE, 101201, Battle, plain, (Byte, sceneState), (Short, playerState), (Short, itemState),
        (Byte, gasState), (Short, equipState), (Short, equipLvState), (Short, bombZoneState), (Short, speed),
        (Short, buffState), (Int, raidsLevel), (LIST(PlayerBuffStates), playerBuffs), (LIST(Short), buffIds),
        (Short, equipSize))
MESSAGE(CG_ITEM_STATE, 101202, Battle, plain, (Short, itemState))
MESSAGE(CG_VISIT_BATTLE_STATE, 101203, Battle, plain, (Short, equipState))
MESSAGE(CG_RECONNECT_CHECK_BATTLE_KEY, 101204, Battle, plain, (Secret, key))
// 0: refused.
MESSAGE(GC_CHECK_BATTLE_RESULT, 101205, Battle, plain, (Byte, result))
MESSAGE(GC_SYN_PVP_PLAYER, 101206, Battle, plain, (Short, fallingSpeed), (Short, maxHeight), (Int, curState),
        (LIST(PvpPlayerCombatInfo), playerInfos))
MESSAGE(GC_SYN_PLAYER, 101207, Battle, plain, (Short, fallingSpeed), (Short, maxHeight), (Int, curState),
        (LIST(PlayerCombatInfo), playerInfos))
MESSAGE(GC_SYN_PVE_PLAYER, 101208, Battle, plain, (Int, curState), (Int, raidsId), (Int, levelId), (Int, group),
        (Int, maxGroup), (LIST(PvePlayerCombatInfo), playerInfos))
MESSAGE(GC_SYN_ITEMS, 101209, Battle, plain, (Short, curState), (LIST(Int), removedItems), (LIST(MapItem), addedItems),
        (LIST(Int), highzone))
MESSAGE(GC_SYN_GAS, 101210, Battle, plain, (Float, safeCenterX), (Float, safeCenterY), (Short, safeRadius),
        (Float, gasCenterX), (Float, gasCenterY), (Short, gasRadius), (Short, countDown), (Byte, index),
        (Float, spreadTotalTime), (Byte, gasType), (Byte, curState))
MESSAGE(GC_SYN_EQUIP, 101211, Battle, plain, (LIST(PlayerEquipmentInfo), playerEquips), (Short, curState))
MESSAGE(GC_SYN_BOMB_ZONE, 101212, Battle, plain, (LIST(BombZoneClient), zoneList), (Short, curState))
MESSAGE(GC_SYN_PLAYER_EQUIP_LV, 101213, Battle, plain, (Int, equipLvState), (LIST(PlayerEquipLv), playerEquipLvs))
MESSAGE(GC_SYN_OTHERS_BUFFS, 101214, Battle, plain, (LIST(PlayerChoseBuffs), othersBuffds))
MESSAGE(GC_TELL_ME_YOUR_KEY, 101215, Battle, plain)
MESSAGE(CG_ASK_BATTLE_KEY, 101216, Logic, plain)
MESSAGE(CG_CLIENT_BACK_STATE, 101217, Logic, plain)
