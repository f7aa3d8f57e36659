// Bullet comments, emotes, and what watched adverts pay.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(CG_SEND_BARRAGE, 101801, Logic, plain, (String, content))
// The parameters are joined by "#".
MESSAGE(GC_SEND_BARRAGE, 101802, Logic, necessary, (Long, userId), (String, barrageType), (String, paraments))
MESSAGE(CG_SYS_BARRAGE, 101803, Logic, plain, (String, barrageType), (String, paraments))
MESSAGE(CG_SEND_EXPRESSION, 101804, Logic, necessary, (String, content))
MESSAGE(GC_SEND_EXPRESSION, 101805, Logic, necessary, (Long, userId), (String, content))
MESSAGE(CG_WATCH_ADV_UNLOCK_HERO, 101806, Logic, necessary, (String, advId), (Int, heroId))
MESSAGE(GC_WATCH_ADV_UNLOCK_HERO, 101807, Logic, necessary, (String, advId), (Int, heroId), (Int, rate))
MESSAGE(CG_WATCH_ADV_BATTLE_REWARD, 101808, Logic, necessary, (String, advId), (String, gameId))
MESSAGE(GC_WATCH_ADV_BATTLE_REWARD, 101809, Logic, necessary, (String, advId), (Int, doubleType), (Int, addGold),
        (Int, curGold), (LIST(Int), equipIds))
MESSAGE(CG_WATCH_ADV_ADD_GRID, 101810, Logic, necessary, (String, advId))
MESSAGE(GC_WATCH_ADV_ADD_GRID, 101811, Logic, necessary, (String, advId), (String, errMsg), (Int, gridMax),
        (Int, gridNum), (Int, openGrid), (Int, watchAdvs))
MESSAGE(CG_WATCH_ADV_UNLOCK_WEAPON, 101812, Logic, necessary, (String, advId), (Int, weaponId))
MESSAGE(GC_WATCH_ADV_UNLOCK_WEAPON, 101813, Logic, necessary, (String, advId), (Int, weaponId), (Int, rate))
MESSAGE(CG_GEMS_ADD_GRID, 101814, Logic, necessary, (String, gemsnum))
MESSAGE(GC_GEMS_ADD_GRID, 101815, Logic, necessary, (String, advId), (String, errMsg), (Int, gridMax), (Int, gridNum),
        (Int, openGrid), (Int, watchAdvs))
