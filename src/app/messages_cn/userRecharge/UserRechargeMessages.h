// Recharge offers and the two first-purchase gifts.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(RechargeInfo, (Int, id), (Int, shoppingId), (Int, rmb), (Int, gems), (Int, firstAddGems), (Int, addGems),
       (LIST(Reward), reward))
RECORD(FirstExchangeListInfo, (Int, days), (Int, status))

MESSAGE(CG_GET_RECHARGE_LIST, 102801, Logic, plain)
MESSAGE(GC_GET_RECHARGE_LIST, 102802, Logic, plain, (LIST(RechargeInfo), rechargeInfos))
MESSAGE(CG_GET_FIRSTEXCHANGE_INFO, 102803, Logic, plain, (Long, userId))
// Both times are Unix seconds in digits.
MESSAGE(GC_GET_FIRSTEXCHANGE_INFO, 102804, Logic, plain, (Int, isnewplayer), (Int, isexchange), (String, showtime),
        (String, servertime), (LIST(FirstExchangeListInfo), fristexchangelist))
MESSAGE(CG_RECEIVE_FIRSTEXCHANGE, 102805, Logic, plain, (Int, days))
MESSAGE(GC_RECEIVE_FIRSTEXCHANGE, 102806, Logic, plain, (LIST(Rewards), getRewards),
        (LIST(FirstExchangeListInfo), fristexchangelist), (String, errMsg), (Int, backgems))
MESSAGE(CG_FIRSTEXCHANGE_GETNAMELIST, 102807, Logic, plain)
MESSAGE(GC_FIRSTEXCHANGE_GETNAMELIST, 102808, Logic, plain, (LIST(String), NameList))
MESSAGE(CG_GET_FIRSTBLOOD_INFO, 102809, Logic, plain)
MESSAGE(GC_GET_FIRSTBLOOD_INFO, 102810, Logic, plain, (Int, isexchange), (LIST(Rewards), RewardsList))
MESSAGE(CG_FIRSTBLOOD_REWARD, 102811, Logic, plain)
MESSAGE(GC_FIRSTBLOOD_REWARD, 102812, Logic, plain, (String, errMsg), (Int, isexchange), (LIST(Rewards), getRewards))
