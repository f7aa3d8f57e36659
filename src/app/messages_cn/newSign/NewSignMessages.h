// The run of sign-in days and the daily sign-in.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(NewSignListInfo, (Int, days), (Int, status), (Long, time), (Int, currtimes), (Int, advmax))
RECORD(NewDaySignListInfo, (Int, index), (Int, status), (Int, reward))

MESSAGE(CG_GET_NEWSIGN_INFO, 102901, Logic, plain)
MESSAGE(GC_GET_NEWSIGN_INFO, 102902, Logic, plain, (String, errMsg), (String, servertime),
        (LIST(NewSignListInfo), newsignlist))
MESSAGE(CG_NEWSIGN_INFO, 102903, Logic, plain, (Int, days))
MESSAGE(GC_NEWSIGN_INFO, 102904, Logic, plain, (String, errMsg), (String, servertime), (LIST(Rewards), getRewards),
        (LIST(NewSignListInfo), newsignlist))
MESSAGE(CG_GET_NEWDAYSIGN_INFO, 102905, Logic, plain)
// `newDaySignState`: 0 not signed in, 1 can, 2 can after an advert, 3 can again, 4 again tomorrow.
MESSAGE(GC_GET_NEWDAYSIGN_INFO, 102906, Logic, plain, (String, errMsg), (LIST(NewDaySignListInfo), newsignlist),
        (Int, newDaySignState))
MESSAGE(CG_NEWDAYSIGN_INFO, 102907, Logic, plain)
MESSAGE(GC_NEWDAYSIGN_INFO, 102908, Logic, plain, (String, errMsg), (LIST(NewDaySignListInfo), newsignlist),
        (LIST(Rewards), getRewards), (Int, newDaySignState))
