// The season pass.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(SeasonLevelReward, (Byte, state), (LIST(BoxItem), items), (Short, level))

MESSAGE(CG_SHOW_SEASON_REWARD, 101501, Logic, plain)
MESSAGE(GC_SHOW_SEASON_REWARD, 101502, Logic, plain, (Short, price), (Double, sale), (Int, time), (String, startTime),
        (String, endTime), (Byte, hasTicket), (LIST(SeasonLevelReward), normalRewards),
        (LIST(SeasonLevelReward), ticketRewards))
MESSAGE(CG_BUY_SEASON_TICKET, 101503, Logic, plain)
MESSAGE(GC_SEASON_LEVEL_UP, 101504, Logic, plain, (Short, from), (Short, to), (Short, curExp), (Short, maxExp))
MESSAGE(GC_BUY_SEASON_TICKET, 101505, Logic, plain, (Int, curGold), (Int, curGems), (Int, curFungible))
MESSAGE(GC_SEASON_LEVEL_REWARD, 101506, Logic, plain, (LIST(Reward), rewards))
MESSAGE(GC_BUY_SEASON_TICKET_FAIL, 101507, Logic, plain, (String, errMsg))
