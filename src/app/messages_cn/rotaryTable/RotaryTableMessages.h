// The gems, gold and advert wheels, and the battle mode's lucky wheel.
#pragma once

#include "app/messages_cn/RewardRecords.h"

// `backtype`, what the prize was turned into: 0 nothing, 1 gems, 2 gold, 3 ore, 4 pieces.
RECORD(NewRotaryTableReward, (Int, rewardId), (Int, backtype), (Int, backnum))

MESSAGE(CG_GET_NEWROTARYTABLE_INFO, 102601, Logic, plain)
MESSAGE(GC_GET_NEWROTARYTABLE_INFO, 102602, Logic, plain, (LIST(TurnTableReward), rewardIdsgems),
        (LIST(TurnTableReward), rewardIdsgold), (LIST(TurnTableReward), rewardIdsadv), (Int, turngemsToday),
        (Int, turngoldToday), (Int, turnadvLimit), (Int, turnadvToday))
MESSAGE(CG_NEWROTARYING_TABLE, 102603, Logic, plain, (Int, turnType), (Int, turnnum))
MESSAGE(GC_NEWROTARYING_TABLE, 102604, Logic, plain, (String, errMsg), (Int, turnadvLimit), (Int, turnadvToday),
        (Int, curGems), (Int, curGold), (LIST(NewRotaryTableReward), rewardIds), (LIST(TurnTableReward), rewardlist))
MESSAGE(CG_GET_ROTARYTABLE_INFO, 102605, Logic, plain)
MESSAGE(GC_GET_ROTARYTABLE_INFO, 102606, Logic, plain, (Int, turnLimit), (Int, turnToday), (Int, refreshMax),
        (Int, refreshToday), (LIST(TurnTableReward), rewardIds))
MESSAGE(CG_ROTARYING_TABLE, 102607, Logic, plain)
MESSAGE(GC_ROTARYING_TABLE, 102608, Logic, plain, (String, errMsg), (Int, turnToday), (Int, awardId), (Int, backgems))
MESSAGE(CG_RESET_ROTARY_TABLE_CD, 102609, Logic, plain)
MESSAGE(GC_RESET_ROTARY_TABLE_CD, 102610, Logic, plain, (String, errMsg), (Int, turnToday), (Int, refreshToday))
