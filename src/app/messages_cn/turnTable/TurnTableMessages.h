// The dungeon's lucky wheel.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(TurnTableBox, (Int, boxId), (Byte, received))

MESSAGE(CG_GET_TURNTABLE_INFO, 102401, Logic, plain)
MESSAGE(GC_GET_TURNTABLE_INFO, 102402, Logic, plain, (Int, luckValue), (LIST(TurnTableReward), rewardIds),
        (Int, turnLimit), (Int, turnToday), (Int, turnCdTime), (Byte, isFreeTurn), (Int, refreshMax),
        (Int, refreshToday), (Byte, isFreeRefresh), (LIST(TurnTableBox), boxReceive))
MESSAGE(CG_TURNING_TABLE, 102403, Logic, plain)
MESSAGE(GC_TURNING_TABLE, 102404, Logic, plain, (String, errMsg), (Int, luckValue), (Int, turnToday), (Int, turnCdTime),
        (Byte, isFreeTurn), (Int, awardId), (LIST(Rewards), getRewards), (LIST(TurnTableReward), rewardIds),
        (LIST(TurnTableBox), boxReceive))
MESSAGE(CG_TABLE_REWARD_BY_ADV, 102405, Logic, plain)
MESSAGE(GC_TABLE_REWARD_BY_ADV, 102406, Logic, plain, (String, errMsg), (Int, rewardId), (Int, multiple),
        (LIST(Rewards), getRewards))
MESSAGE(CG_REFRESH_TABLE, 102407, Logic, plain)
MESSAGE(GC_REFRESH_TABLE, 102408, Logic, plain, (Int, refreshToday), (Byte, isFreeRefresh),
        (LIST(TurnTableReward), rewardIds))
// `index` counts from 0.
MESSAGE(CG_GET_TABLE_BOX_REWARD, 102409, Logic, plain, (Int, index))
MESSAGE(GC_GET_TABLE_BOX_REWARD, 102410, Logic, plain, (String, errMsg), (Int, index), (TurnTableBox, boxReceive),
        (LIST(Rewards), getRewards))
MESSAGE(CG_RESET_TURN_TABLE_CD, 102411, Logic, plain)
MESSAGE(GC_RESET_TURN_TABLE_CD, 102412, Logic, plain, (Int, turnLimit), (Int, turnToday), (Int, turnCdTime),
        (Byte, isFreeTurn))
MESSAGE(CG_EXCHANGE_WEAPON_PIECE, 102413, Logic, plain, (Int, weaponId), (Int, pieceNum))
MESSAGE(GC_EXCHANGE_WEAPON_PIECE, 102414, Logic, plain, (Int, weaponId), (Int, exchangeId), (Int, pieceNum))
