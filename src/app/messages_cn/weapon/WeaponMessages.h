// Dungeon heroes (the USER_WEAPON messages) and the classic guns with their skins.
#pragma once

#include "app/messages_cn/AccountRecords.h"

RECORD(UserWeapon, (Int, id))

MESSAGE(CG_GET_USER_WEAPONS, 101601, Logic, plain)
MESSAGE(CG_WEAPON_LEVEL_UP, 101602, Logic, plain, (Short, weaponId))
MESSAGE(GC_WEAPON_LEVEL_UP, 101603, Logic, plain, (String, msg), (Short, weaponId), (Short, shopItemId), (Short, level),
        (Int, energy), (Int, cup), (Int, gold), (Int, gems), (LIST(Int), unlockSkinId))
MESSAGE(CG_EQUIP_WEAPON, 101604, Logic, plain, (Short, weaponId))
MESSAGE(GC_EQUIP_WEAPON, 101605, Logic, plain, (String, msg), (Short, weaponId))
MESSAGE(CG_SETUP_WEAPON_SKIN, 101606, Logic, plain, (Short, weaponId), (Short, skin))
MESSAGE(GC_SETUP_WEAPON_SKIN, 101607, Logic, plain, (String, msg), (Short, weaponId), (Short, skin))
MESSAGE(CG_BUY_WEAPON_SKIN, 101608, Logic, plain, (Short, skin), (Short, weaponId))
MESSAGE(GC_BUY_WEAPON_SKIN, 101609, Logic, plain, (String, msg), (Short, weaponId), (Short, skin), (Short, shopItemId),
        (Int, gold), (Int, gems), (Int, fungible))
MESSAGE(CG_SET_USER_WEAPON, 101610, Logic, plain, (Int, weaponId))
MESSAGE(GC_SET_USER_WEAPON, 101611, Logic, plain, (String, errMsg), (Int, weaponId), (Byte, state), (Int, force))
MESSAGE(CG_UNLOCK_USER_WEAPON, 101612, Logic, plain, (Int, weaponId))
MESSAGE(GC_UNLOCK_USER_WEAPON, 101613, Logic, plain, (String, errMsg), (UserOwnWeapon, userWeapon), (Int, gold),
        (Int, gems))
MESSAGE(CG_NEWUNLOCK_USER_WEAPON, 101614, Logic, plain, (Int, weaponId))
MESSAGE(GC_NEWUNLOCK_USER_WEAPON, 101615, Logic, plain, (String, errMsg), (UserOwnWeapon, userWeapon), (Int, gold),
        (Int, gems))
MESSAGE(CG_USER_WEAPON_UP_LV, 101616, Logic, plain, (Int, weaponId))
MESSAGE(GC_USER_WEAPON_UP_LV, 101617, Logic, plain, (String, errMsg), (UserOwnWeapon, userWeapon), (Int, gold),
        (Int, gems), (Int, force))
MESSAGE(CG_WATCH_ADV_WEAPON_UP_LV, 101618, Logic, plain, (Int, weaponId))
MESSAGE(GC_WATCH_ADV_WEAPON_UP_LV, 101619, Logic, plain, (String, errMsg), (UserOwnWeapon, userWeapon), (Int, force))
MESSAGE(GC_WEAPON_TABLE, 101620, Logic, plain, (LIST(UserWeapon), weaponTable))
