// Owned equipment: listing, wearing, strengthening, locking and salvaging. Amounts are new totals.
#pragma once

#include "app/messages_cn/AccountRecords.h"

// Pages count from 0.
MESSAGE(CG_GET_USER_EQUIP_LIST, 102201, Logic, plain, (Int, page))
MESSAGE(GC_GET_USER_EQUIP_LIST, 102202, Logic, plain, (Int, gridMax), (Int, gridNum), (Int, watchAdvs), (Int, soul),
        (Int, totlePage), (Int, totleSize), (LIST(UserOwnEquip), userEquip))
MESSAGE(CG_USER_EQUIP_WEAR, 102203, Logic, plain, (String, id))
MESSAGE(GC_USER_EQUIP_WEAR, 102204, Logic, plain, (String, errMsg), (String, wearId), (String, replace), (Int, force),
        (Int, totleSize))
MESSAGE(CG_STRENG_EQUIP, 102205, Logic, plain, (String, id))
MESSAGE(GC_STRENG_EQUIP, 102206, Logic, plain, (String, errMsg), (Int, soul), (Int, gold), (Int, force),
        (UserOwnEquip, userEquip))
MESSAGE(CG_RESOLVE_EQUIP, 102207, Logic, plain, (Int, page), (LIST(String), ids))
MESSAGE(GC_RESOLVE_EQUIP, 102208, Logic, plain, (String, errMsg), (Int, soul), (Int, gold), (LIST(String), ids),
        (Int, totlePage), (Int, totleSize))
MESSAGE(CG_LOCK_EQUIP, 102209, Logic, plain, (String, id), (Byte, lock))
MESSAGE(GC_LOCK_EQUIP, 102210, Logic, plain, (String, errMsg), (UserOwnEquip, userEquip))
MESSAGE(CG_WATCH_ADV_STRENG_EQUIP, 102211, Logic, plain, (String, id))
MESSAGE(GC_WATCH_ADV_STRENG_EQUIP, 102212, Logic, plain, (String, errMsg), (Int, force), (UserOwnEquip, userEquip))
MESSAGE(GC_ADD_EQUIP_ENTITY, 102213, Logic, plain, (LIST(UserOwnEquip), userEquips))
MESSAGE(GC_ADD_WEAPONPIECE_ENTITY, 102214, Logic, plain, (Int, weaponId), (Int, piecenum))
