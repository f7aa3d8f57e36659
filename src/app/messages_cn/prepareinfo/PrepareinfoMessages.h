// A team's match mode, the list of battles to watch, and version checks.
#pragma once

#include "app/messages_cn/Declare.h"

RECORD(PlayingPlayerMessage, (Long, userId), (String, nickName), (String, headImage), (Int, cups), (Int, weaponId),
       (Int, roomId), (Byte, gameType), (Int, watchingNum), (Int, port), (String, battleIp), (Int, liveNum),
       (Int, groupNum), (Byte, isFriend))

MESSAGE(CG_START_MATCHING, 100507, Logic, plain, (Byte, gameType))
MESSAGE(CG_CHECK_VERSION, 100508, Logic, plain)
MESSAGE(GC_CHECK_VERSION, 100509, Logic, necessary)
MESSAGE(CG_CHECK_CONFIG_FILE, 100510, Logic, necessary, (String, fileMD5List))
MESSAGE(CG_CHANGE_MATCH_MODLE, 100511, Logic, necessary, (Byte, matchMode), (Int, raidsId))
MESSAGE(GC_CHANGE_MATCH_MODLE, 100512, Logic, necessary, (Byte, matchMode), (Long, userId), (Int, raidsId))
MESSAGE(CG_GET_PLAYING_PLAYER, 100513, Logic, necessary, (Byte, matchMode))
MESSAGE(GC_GET_PLAYING_PLAYER, 100514, Logic, necessary, (LIST(PlayingPlayerMessage), players))
MESSAGE(CG_GET_BATTLE_PLAYER, 100515, Logic, necessary, (Long, userId))
MESSAGE(CG_CHECK_WATCH_BATTLE, 100516, Logic, necessary, (Long, userId), (Int, roomId))
MESSAGE(GC_CHECK_WATCH_BATTLE, 100517, Logic, necessary, (String, errMsg), (Int, roomId), (Long, userId))
// `userId` 0: no such player. `battleIp` "0": not in a battle.
MESSAGE(GC_GET_BATTLE_PLAYER, 100518, Logic, necessary, (PlayingPlayerMessage, battlePlayer))
MESSAGE(GC_CONFIG_FILE, 100519, Logic, necessary, (String, filesJsonArray))
MESSAGE(GC_WATCH_BATTLE_KEY, 100520, Logic, necessary, (Int, port), (String, battleIp), (Secret, key))
