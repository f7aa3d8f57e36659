// Rewards for the total amount recharged.
#pragma once

#include "app/messages_cn/RewardRecords.h"

RECORD(ContinuPayInfo, (Int, continueid), (Int, status), (LIST(Reward), rewardlist))
RECORD(TimePayInfo, (Int, continueid), (Int, status), (LIST(Reward), rewardlist))

MESSAGE(CG_ACTIVITYPAY_CONTINUEPAY_LIST, 103101, Logic, plain)
MESSAGE(GC_ACTIVITYPAY_CONTINUEPAY_LIST, 103102, Logic, plain, (String, ErrMsg), (String, servertime),
        (LIST(ContinuPayInfo), continuepaylist), (LIST(TimePayInfo), timepaylist))
MESSAGE(CG_ACTIVITYPAY_CONTINUEPAY_REWARD, 103103, Logic, plain)
MESSAGE(GC_ACTIVITYPAY_CONTINUEPAY_REWARD, 103104, Logic, plain, (String, ErrMsg), (String, servertime),
        (LIST(ContinuPayInfo), continuepaylist), (LIST(TimePayInfo), timepaylist), (LIST(Rewards), getRewards))
