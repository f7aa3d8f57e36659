// Sweeping a dungeon and re-rolling equipment.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/RewardRecords.h"

RECORD(OneKeyMonsternfo, (Int, radisid), (Int, status), (Int, times), (Int, max))

MESSAGE(CG_GET_ONEKEYCLEARMONSTER_INFO, 103001, Logic, plain)
MESSAGE(GC_GET_ONEKEYCLEARMONSTER_INFO, 103002, Logic, plain, (String, errMsg), (String, startdate), (String, enddate),
        (Int, startTime), (Int, endTime), (Int, mutil), (LIST(OneKeyMonsternfo), onekeymonsterlist))
MESSAGE(CG_ONEKEYCLEARMONSTER_INFO, 103003, Logic, plain, (Int, radisIds), (Int, num))
MESSAGE(GC_ONEKEYCLEARMONSTER_INFO, 103004, Logic, plain, (String, errMsg), (Int, currgems), (Int, currgold),
        (Int, radisIds), (LIST(Rewards), getRewards), (LIST(OneKeyMonsternfo), onekeymonsterlist))
// `equipId` is the piece's `id`. `holddata` 1 keeps three extra properties.
MESSAGE(CG_ONEKEYCLEAREQUIP_INFO, 103005, Logic, plain, (String, equipId), (Int, holddata))
MESSAGE(GC_ONEKEYCLEAREQUIP_INFO, 103006, Logic, plain, (String, errMsg), (Int, currgems), (UserOwnEquip, userEquip))
MESSAGE(CG_ONEKEYCLEAREQUIP_SAVE, 103007, Logic, plain, (String, equipId))
MESSAGE(GC_ONEKEYCLEAREQUIP_SAVE, 103008, Logic, plain, (String, errMsg), (Int, currgems), (Int, force),
        (UserOwnEquip, userEquip))
