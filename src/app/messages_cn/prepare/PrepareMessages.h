// The battle room: its key, who is in it, its chat, and leaving or watching it.
#pragma once

#include "app/messages_cn/MatchRecords.h"

RECORD(ChatMessage, (Short, id), (String, content))

MESSAGE(CG_LEAVE_ROOM, 100201, Logic, necessary, (Int, roomId))
MESSAGE(GC_LEAVE_ROOM, 100202, Battle, necessary, (Byte, success))
// `channel`: 1 everybody, 2 the team. `msgType`: 0 text, 1 phrase, 2 emote (`content` is then its number).
MESSAGE(CG_CHAT_MESSAGE, 100203, Battle, necessary, (Byte, channel), (Short, msgType), (String, content))
MESSAGE(GC_CHAT_MESSAGE, 100204, Battle, necessary, (Long, senderId), (Short, msgType), (String, content))
MESSAGE(CG_CHECK_BATTLE_KEY, 100205, Battle, necessary, (Secret, key), (Byte, mode))
MESSAGE(CG_RESPAWN, 100206, Battle, necessary)
MESSAGE(CG_FINISH_NOW, 100207, Battle, necessary)
MESSAGE(CG_WATCH_BATTLE, 100208, Battle, necessary, (Long, userId), (Int, roomId), (Secret, battleKey))
MESSAGE(GC_WATCH_BATTLE, 100209, Battle, necessary, (String, errMsg), (Short, mapId), (Int, roomId), (Long, userId))
MESSAGE(CG_LEAVE_WATCH_BATTLE, 100210, Battle, necessary)
// Comes over the logic link. `port` is signed here: take it modulo 65536.
MESSAGE(GC_BATTLE_KEY, 100211, Battle, necessary, (Short, port), (String, battleIp), (Secret, key), (Byte, mode))
MESSAGE(GC_ADD_ROLE, 100212, Battle, necessary, (Int, groupId), (Int, robotNum), (Int, leftNum),
        (LIST(PlayerCombatInfo), playerInfos))
// `addType` 1: summoned.
MESSAGE(GC_ADD_PVE_ROLE, 100213, Battle, necessary, (Int, raidsId), (Int, level), (Int, addType), (Int, group),
        (Int, maxGroup), (LIST(PvePlayerCombatInfo), playerInfos))
MESSAGE(GC_ADD_PVP_ROLE, 100214, Battle, necessary, (LIST(PvpPlayerCombatInfo), playerInfos))
// Milliseconds.
MESSAGE(GC_START_COOL_DOWN, 100215, Battle, necessary, (Int, time))
MESSAGE(GC_START_NEED_PLAYER_NUM, 100216, Battle, necessary, (Byte, num))
MESSAGE(GC_ROBOT_CD, 100217, Battle, necessary, (Int, group), (Int, cutDown))
MESSAGE(GC_CHANGE_ROBOT_NUM, 100218, Battle, necessary, (Int, groupId), (Int, robotNum), (Int, leftNum))
MESSAGE(GC_PLAYER_LEAVE, 100219, Battle, necessary, (Long, userId))
MESSAGE(GC_CHAT_RESOURCE, 100220, Battle, necessary, (LIST(ChatMessage), words), (LIST(ChatMessage), images))
MESSAGE(GC_CHANGE_VISITER_NUM, 100221, Battle, necessary, (Int, visiterNum))
MESSAGE(GC_VISIT_OVER, 100222, Battle, necessary)
