// The hub's two reward boxes and the treasure box.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(CG_GET_BOX_INFO_MESSAGE, 101701, Logic, plain)
MESSAGE(GC_GET_BOX_INFO_MESSAGE, 101702, Logic, plain, (Int, boxFragmentNum), (Int, boxFragmentLimit),
        (Int, patchBoxOpenTimes), (Int, patchBoxFreeTimesLimit), (Int, patchBoxCost), (Int, cupboxFragmentNum),
        (Int, cupboxFragmentLimit), (Int, cupboxOpenTimes), (Int, cupboxFreeTimesLimit), (Int, cupboxCost),
        (Int, doublePatchNum), (Int, patchLeftTimes), (Int, patchItemType), (Int, cupLeftTimes), (Int, cupItemType),
        (Int, superLeftTimes), (Int, superItemType))
// `boxType`: 1 fragments, 2 cups.
MESSAGE(CG_OPEN_BOX_MESSAGE, 101703, Logic, plain, (Int, boxType))
MESSAGE(CG_OPEN_TREASURE_BOX_MESSAGE, 101704, Logic, plain, (Int, times))
// Each reward is "index|exchange".
MESSAGE(GC_OPEN_TREASURE_BOX_MESSAGE, 101705, Logic, plain, (String, errMsg), (LIST(String), rewardIds), (Int, curGems))
