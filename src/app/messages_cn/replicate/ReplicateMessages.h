// What happens in a running match: shots, hits, deaths, buffs, props, the airplane, the gas and the results.
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/RewardRecords.h"

RECORD(PvpPlayerFinishInfo, (Long, userId), (String, nickname), (Short, kills), (Int, gold), (Double, score),
       (Short, time), (Short, goldAddition), (Int, goldToday), (Int, goldMaxPerday), (Byte, openAirBox),
       (Int, moveDistance), (Short, pickupItemNum), (Int, totalHurt), (Short, hideSecond), (Int, healValue),
       (Int, totalDamage), (Int, usedGunId))
RECORD(SkillEntity, (Short, id), (Short, lv), (String, name))
RECORD(PlayerFinishInfo, (Long, userId), (String, nickname), (Short, kills), (Short, exp), (Int, gold), (Double, score),
       (Int, cups), (Int, addCups), (Short, time), (Short, expAddition), (Short, goldAddition), (Int, goldToday),
       (Int, goldMaxPerday), (Short, expToday), (Short, expMaxPerday), (Short, shareCount), (Byte, openAirBox),
       (Int, moveDistance), (Short, pickupItemNum), (Int, totalHurt), (Short, hideSecond), (Int, healValue),
       (Int, totalDamage), (Int, addBoxPatchNum), (Int, addCupBoxPatchNum), (Int, usedGunId),
       (WeaponGrade, weaponGrade), (Int, doubleBoxPatchNumLeft), (Int, gradeAddPatchNum), (Int, addAllBoxPatchNum),
       (Int, doublePatchCost), (Int, doubleType), (Int, doubleTimes), (LIST(Int), equipIds), (Int, equipDouble))
RECORD(PvePlayerFinishInfo, (Long, userId), (String, nickname), (Short, kills), (Int, gold), (Double, score),
       (Short, time), (Short, goldAddition), (Int, goldToday), (Int, goldMaxPerday), (Int, moveDistance),
       (Short, pickupItemNum), (Int, totalHurt), (Short, hideSecond), (Int, healValue), (Int, totalDamage),
       (Int, doubleType), (Int, doubleTimes), (LIST(Int), equipIds),
       (LIST(PveOverPlayerInfoWeaponInfo), weaponpieceIds), (Int, equipDouble), (Int, addSoul),
       (LIST(Int), teamRawardId))
RECORD(HotBuffInfo, (Int, buffId), (Int, keepTime), (Long, endTime), (Int, stack), (Int, maxStack))
RECORD(HotBuffs, (Long, userId), (Int, state), (LIST(HotBuffInfo), hotBuffInfos))
RECORD(Notice, (Short, id), (Short, type), (Short, stayTime), (String, content))

// `radian` 0 marks a shot at the point (x, y).
MESSAGE(CG_PLAYER_SHOOT, 100101, Battle, plain, (Float, radian), (Int, id), (Float, x), (Float, y))
// In a dungeon `id` is an ability, and a `time` other than 0 seeds the random generator.
MESSAGE(GC_PLAYER_SHOOT, 100102, Battle, plain, (Long, userId), (Long, tarUserId), (Long, time), (Float, radian),
        (Int, id), (Float, x), (Float, y))
// `hitType`: 0 bullet, 1 buff, 2 missile. `distance` 1: long range.
MESSAGE(CG_PLAYER_HIT, 100103, Battle, plain, (Long, attackUserId), (Long, hitUserId), (Int, hitType), (Int, id),
        (Byte, distance), (Byte, bulletNumber))
// `state`: 1 released, 2 pressed, 3 help. Classic matches send 0 for released and the weapon id for pressed.
MESSAGE(CG_ATTACK_STATE, 100104, Battle, plain, (Int, id), (Short, state), (Int, gunId))
MESSAGE(GC_ATTACK_STATE, 100105, Battle, plain, (Long, userId), (Short, state), (Int, gunId))
MESSAGE(CG_PLANE_POSITION, 100106, Battle, necessary)
MESSAGE(GC_PLANE_POSITION, 100107, Battle, necessary, (Float, curPointX), (Float, curPointY), (Float, startPointX),
        (Float, startPointY), (Float, targetPointX), (Float, targetPointY), (Short, planeSpeed))
MESSAGE(CG_PLAYER_JUMP, 100108, Battle, necessary)
MESSAGE(GC_PLAYER_JUMP, 100109, Battle, necessary, (PlayerCombatInfo, player))
MESSAGE(CG_PVP_CHECK_GAME_OVER, 100110, Battle, necessary)
MESSAGE(GC_PVP_CHECK_GAME_OVER, 100111, Battle, necessary, (Int, raidsId), (Short, rank), (String, gameId),
        (Short, alive), (Short, total), (Byte, overType), (Byte, pickUpItemNumber), (String, ErrMessage),
        (LIST(PvpPlayerFinishInfo), players))
MESSAGE(CG_START_HEAL, 100112, Battle, necessary)
MESSAGE(GC_START_HEAL, 100113, Battle, necessary, (String, errMsg), (Int, bandageNum))
MESSAGE(CG_BOMB_HIT, 100114, Battle, necessary, (Long, userId))
MESSAGE(CG_CHOOSE_SKILL, 100115, Battle, necessary, (Short, skillId), (Short, skillLV))
MESSAGE(GC_CHOOSE_SKILL, 100116, Battle, necessary, (LIST(SkillEntity), skillsId))
// `isload` 1 rewinds to where the last blink began.
MESSAGE(CG_FLASH, 100117, Battle, necessary, (Float, x), (Float, y), (Int, isload))
MESSAGE(GC_FLASH, 100118, Battle, necessary, (Long, userId), (Float, x), (Float, y))
MESSAGE(CG_TAUNT, 100119, Battle, necessary)
MESSAGE(GC_TAUNT, 100120, Battle, necessary, (Long, userId), (String, message))
MESSAGE(CG_REWARD, 100121, Battle, necessary)
MESSAGE(GC_REWARD, 100122, Battle, necessary, (String, killerName), (Short, gold), (Short, x), (Short, y))
MESSAGE(CG_THROW_GRENADE, 100123, Battle, necessary, (String, bombType), (Float, bombX), (Float, bombY))
MESSAGE(CG_VIEW_PLAYER, 100124, Battle, necessary, (Long, userId))
MESSAGE(CG_CHOOSE_MAP, 100125, Battle, necessary, (Short, mapIndex))
MESSAGE(GC_CHOOSE_MAP, 100126, Battle, necessary, (Long, userId), (Short, mapIndex), (Short, x), (Short, y))
MESSAGE(CG_GAME_TEST_VALUE, 100127, Battle, necessary, (Byte, death), (Short, addExp), (Short, addGold),
        (Short, gradeScore))
MESSAGE(CG_CHANGE_GUN_BULLUTE, 100128, Battle, necessary)
MESSAGE(GC_CHANGE_GUN_BULLUTE, 100129, Battle, necessary, (Long, userId), (Int, weaponId))
MESSAGE(CG_ASK_BATTLE_STATE, 100130, Battle, necessary)
MESSAGE(GC_ASK_BATTLE_STATE, 100131, Battle, necessary, (Int, sceneState), (Int, playerState), (Int, itemState),
        (Int, gasState), (Int, equipState), (Int, equipLvState), (Int, bombZoneState), (Int, speed))
MESSAGE(CG_SHOOT_GUN_EVA, 100132, Battle, necessary, (Int, State))
MESSAGE(GC_SHOOT_GUN_EVA, 100133, Battle, necessary, (Long, userId), (Int, weaponId))
MESSAGE(CG_WATCH_BATTLE_PLAYER, 100134, Battle, necessary, (Long, playerId), (Long, userId), (Int, iswatch))
MESSAGE(GC_WATCH_BATTLE_PLAYER, 100135, Battle, necessary, (Long, userId), (Int, isshow))
MESSAGE(GC_PLAYER_GETHIT, 100136, Battle, necessary, (Long, userId), (Short, hp), (Byte, isCrit))
MESSAGE(GC_UPDATE_PLANE_POSITION, 100137, Battle, necessary, (Float, x), (Float, y))
MESSAGE(GC_PLAYER_FALLING_DOWN, 100138, Battle, necessary, (Long, userId), (Float, x), (Float, y), (Short, speed))
MESSAGE(GC_START_BATTLE, 100139, Battle, necessary, (Float, curPointX), (Float, curPointY), (Float, targetPointX),
        (Float, targetPointY), (Short, planeSpeed), (Float, boxPlaneCurX), (Float, boxPlaneCurY),
        (Float, boxPlaneBeginX), (Float, boxPlaneBeginY), (Float, boxPlaneTargetX), (Float, boxPlaneTargetY))
// `overType`, here and in the other results: 0 teammates still fight, 1 final.
MESSAGE(GC_GAME_OVER, 100140, Battle, necessary, (Int, raidsId), (Short, rank), (String, gameId), (Short, alive),
        (Short, total), (Byte, overType), (Byte, pickUpItemNumber), (LIST(PlayerFinishInfo), players))
MESSAGE(GC_PVE_GAME_OVER, 100141, Battle, necessary, (Int, gameType), (Int, raidsId), (Short, rank), (String, gameId),
        (Byte, overType), (Byte, pickUpItemNumber), (LIST(PvePlayerFinishInfo), players))
// A text in `ErrMessage`: the room has ended and there is no result.
MESSAGE(GC_PVP_GAME_OVER, 100142, Battle, necessary, (Int, raidsId), (Short, rank), (String, gameId), (Short, alive),
        (Short, total), (Byte, overType), (Byte, pickUpItemNumber), (String, ErrMessage),
        (LIST(PvpPlayerFinishInfo), players))
// `countDown`, like the times of the spread and the bombing, is in seconds.
MESSAGE(GC_GAS_READY, 100143, Battle, necessary, (Float, safeCenterX), (Float, safeCenterY), (Short, safeRadius),
        (Float, gasCenterX), (Float, gasCenterY), (Short, gasRadius), (Short, countDown), (Byte, index))
MESSAGE(GC_GAS_SPREAD, 100144, Battle, necessary, (Float, spreadTotalTime), (Byte, index), (Float, lastCenterX),
        (Float, lastCenterY), (Short, lastRadius), (Float, curCenterX), (Float, curCenterY), (Short, curRadius))
MESSAGE(GC_BOMB_AREA_READY, 100145, Battle, necessary, (Float, x), (Float, y), (Short, radius), (Short, countDown),
        (Short, bombNumber))
// The offsets are negative for damage. "Stay" is the stamina of a downed player.
MESSAGE(GC_CHANGE_HP, 100146, Battle, necessary, (Long, userId), (Int, curHp), (Int, maxHp), (Int, offsetHp),
        (Int, offsetMaxHp), (Short, curShield), (Short, offsetShield), (Short, isCrit), (Short, bandageNumber),
        (Long, attackUserId), (Int, weaponId), (Byte, hitType), (Int, curStay), (Int, maxStay), (Int, offsetStay))
// `userId` is the killer or 0. `killWeaponId` 6001: gas, 6002: bombing.
MESSAGE(GC_KILL_PLAYER, 100147, Battle, necessary, (Long, userId), (Long, deadUserId), (Int, useFlag),
        (Long, killWeaponId), (Short, killNumber), (Short, effectId), (Short, damage), (Int, maxReLives),
        (Int, useReLives), (Int, costGems), (Int, usefulTime), (Byte, isFirstKill))
// `keepTime` is in milliseconds.
MESSAGE(GC_CREATE_BUFF, 100148, Battle, necessary, (Long, userId), (Int, buffId), (Byte, buffType), (Short, effectId),
        (Short, keepTime), (Short, stack), (Short, maxStack), (Double, value))
MESSAGE(GC_REMOVE_BUFF, 100149, Battle, necessary, (Long, userId), (Int, buffId), (Byte, buffType), (Short, effectId),
        (Int, index), (Byte, removeType), (Short, stack), (Short, maxStack))
MESSAGE(GC_CHANGE_ATTRIBUTE, 100150, Battle, necessary, (Int, maxHp), (Float, shootCD), (Short, healCD),
        (Short, flashCD), (Short, grenadeCD))
// `bombDelay` is the flight time in milliseconds.
MESSAGE(GC_CREATE_GRENADE_ZONE, 100151, Battle, necessary, (Byte, useType), (Long, userId), (Short, id), (Long, zoneId),
        (Float, zoneX), (Float, zoneY), (Float, zoneR), (Float, zoneTriggerR), (Short, keepTime), (Short, bombDelay),
        (Short, grenadeNumber))
// `zoneType`: 0 grenade, 1 fire bomb, 2 flash bomb, 3 trap, 10 mine, 11 remote mine.
MESSAGE(GC_REMOVE_GRENADE_ZONE, 100152, Battle, necessary, (Long, zoneID), (Float, zoneX), (Float, zoneY),
        (Float, zoneR), (Short, zoneType), (Long, ownUserId))
MESSAGE(GC_GRENADE_ZONE_TRIGGER, 100153, Battle, necessary, (Long, userId), (Long, ownUserId), (Short, zoneType),
        (Short, bombId), (Long, zoneId), (Byte, inRange), (Float, zoneX), (Float, zoneY), (Float, zoneR))
MESSAGE(GC_EVENT_BOSS_NOTIFY, 100154, Battle, necessary, (Short, x), (Short, y), (Short, width), (Short, height))
MESSAGE(GC_VIEW_PLAYER, 100155, Battle, necessary, (Long, userId))
// `repTime`: milliseconds of invincibility. `respawntype`: 0 potion or advert, 1 gems.
MESSAGE(GC_RESPAWN, 100156, Battle, necessary, (String, errMsg), (Long, userId), (Short, x), (Short, y),
        (Long, repTime), (Int, respawntype), (PvePlayerCombatInfo, player))
MESSAGE(GC_ADD_PVE_BUFF, 100157, Battle, necessary, (Long, userId), (Int, buffId), (Int, keepTime), (Long, endTime),
        (Int, stack), (Int, maxStack))
MESSAGE(GC_REMOVE_PVE_BUFF, 100158, Battle, necessary, (Long, userId), (Int, buffId))
MESSAGE(GC_SYN_HOT_BUFF, 100159, Battle, necessary, (LIST(HotBuffs), pveHotBuffs))
MESSAGE(GC_CHANGE_MISSILE, 100160, Battle, necessary, (Int, changeType), (Int, missileNum), (Int, talentCD))
MESSAGE(GC_PVP_PLAYER_JUMP, 100161, Battle, necessary, (PvpPlayerCombatInfo, player))
MESSAGE(GC_PVP_RESPAWN, 100162, Battle, necessary, (String, errMsg), (Long, userId), (Short, x), (Short, y),
        (Long, repTime), (PvpPlayerCombatInfo, player))
MESSAGE(GC_NOTICE, 100163, Battle, necessary, (Notice, notice))
MESSAGE(GC_APPEAR, 100164, Battle, necessary, (Long, userId))
MESSAGE(GC_CHANGE_HIDE, 100165, Battle, necessary, (Long, userId), (Byte, hide))
MESSAGE(GC_CHANGE_CAPA, 100166, Battle, necessary, (Short, capa))
MESSAGE(GC_BLESSING, 100167, Battle, necessary, (Float, rate))
MESSAGE(GC_TEAMMATE_OUTLINE, 100168, Battle, necessary, (Long, userId))
MESSAGE(GC_TEAMMATE_RECONNECT, 100169, Battle, necessary, (Long, userId))
MESSAGE(GC_START_CHOOSE_MAP, 100170, Battle, necessary, (Long, choosingTime))
