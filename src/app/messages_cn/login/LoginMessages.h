// Login, registration, binding and account notices; sign-in events, sharing and guide progress; walking the hub.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/RewardRecords.h"

RECORD(PlayerSceneInfo, (Long, userId), (Int, equipment), (String, nickname), (Short, userLevel), (Int, weapCups),
       (Int, cups), (String, photo), (Int, weaponId), (Int, weaponLevel), (Int, weaponSkinId), (Int, heroId),
       (Short, heroLevel), (Byte, sex), (String, city), (Float, x), (Float, y), (Int, force), (Int, titleId),
       (Long, titleLeftTime))
RECORD(SceneListInfo, (Int, sceneId), (Int, playerNum))
RECORD(ScenePlayerInfo, (Long, userId), (String, nickName), (String, photos), (Byte, sex), (Byte, isFriend),
       (Byte, state), (Int, cups), (Int, combats), (Int, aimRaidsId), (String, enounce), (Int, rewardsId),
       (Byte, sendBarrage), (Byte, custom))

// `isBound`: 0 not asked yet, 1 bind, 2 don't. `sdklogintype`: 0 visitor, 1 WeChat, 2 phone; `sdkdata` is the number.
MESSAGE(CG_REQUEST_LOGIN, 100001, Logic, necessary, (Secret, deviceId), (Secret, boundId), (Secret, accessToken),
        (String, channel), (String, platform), (Byte, isBound), (String, city), (Secret, umDevToken),
        (Int, sdklogintype), (Secret, sdkToken), (Secret, sdkdata), (Secret, sdkLocalToken))
// `todayLeftTime` is the server's clock in milliseconds. `levelId` above 0: an unfinished dungeon run.
MESSAGE(GC_REQUEST_LOGIN, 100002, Logic, necessary, (Secret, token), (Byte, isValidate), (Int, idValFailCount),
        (Long, onlineTime), (Long, todayOnline), (Long, todayLeftTime), (String, pvpOpenTime), (Int, age),
        (String, newGuide), (Byte, isBounded), (Byte, newFeedBack), (Byte, sexUpdate), (Byte, rodeoGuid),
        (Int, raidsId), (Int, levelId), (Int, matchTimes), (LIST(RaidsInfo), raidsInfos), (UserInfo, userInfo),
        (Int, bound_ly))
MESSAGE(CG_LOGOUT, 100003, Logic, necessary)
MESSAGE(GC_NEED_REGISTER, 100004, Logic, necessary, (LIST(String), nameList))
// An empty `nickname` lets the server choose.
MESSAGE(CG_REGISTER, 100005, Logic, necessary, (Secret, deviceId), (Secret, boundId), (String, nickname), (Byte, sex),
        (Secret, accessToken), (String, channel), (String, platform), (String, pkgChannel), (Secret, idfa),
        (String, inviteCode), (String, city), (Secret, umDevToken), (Int, sdklogintype), (Secret, sdkToken),
        (Secret, sdkdata))
MESSAGE(GC_REGISTER_ERR, 100006, Logic, necessary, (String, errMsg))
MESSAGE(CG_LOOKING_CLIENT, 100007, Logic, necessary)
MESSAGE(GC_LOOKING_CLIENT, 100008, Logic, plain, (LIST(String), addrInfos))
MESSAGE(GC_LOGOUT, 100009, Logic, plain)
MESSAGE(CG_SERVER_CLOSING, 100010, Logic, necessary)
// `openTime`: Unix milliseconds, 0 or less for none.
MESSAGE(GC_SERVER_CLOSING, 100011, Logic, necessary, (Byte, isClose), (Long, openTime), (String, content))
// The account is frozen; the text says until when.
MESSAGE(GC_ACCOUNT_ERR, 100012, Logic, necessary, (String, errMsg))
MESSAGE(GC_OTHER_SIDE_LOGIN, 100013, Logic, necessary)
MESSAGE(CG_CANCEL_LOGIN, 100014, Logic, necessary, (Byte, isActive))
// GC_REQUEST_LOGIN follows unasked.
MESSAGE(GC_REGISTER_SUCCESS, 100015, Logic, necessary, (Secret, deviceId))
MESSAGE(GC_NEED_BOUND, 100016, Logic, necessary)
// "1": the token was refused; "2": the local token has expired.
MESSAGE(GC_SDKLOGIN_FAIL, 100017, Logic, necessary, (String, ErrMsg))
MESSAGE(CG_RECONNECT, 100018, Logic, necessary, (Secret, token))
MESSAGE(GC_RECONNECT, 100019, Logic, necessary, (Byte, success))
MESSAGE(GC_SYSTEM_ANNOUNCE, 100020, Logic, necessary, (Int, announceId), (String, title), (LIST(String), contents))
MESSAGE(CG_ACCOUNT_BOUND, 100021, Logic, necessary, (Secret, boundId), (String, channel))
MESSAGE(GC_ACCOUNT_BOUND_RESULT, 100022, Logic, necessary, (Byte, success), (String, errMsg))
MESSAGE(CG_ACCOUNT_BOUND_RELIEVE, 100023, Logic, necessary)
MESSAGE(CG_ADD_USER_BOUNDID, 100024, Logic, necessary, (String, Channel), (Secret, BoundId), (Secret, AccessToken))
MESSAGE(GC_ADD_USER_BOUNDID, 100025, Logic, necessary, (String, errMsg))
MESSAGE(CG_SET_USER_BOUNDID, 100026, Logic, necessary, (String, oldChannel), (Secret, oldBoundId), (String, newChannel),
        (Secret, newBoundId))
MESSAGE(GC_SET_USER_BOUNDID, 100027, Logic, necessary, (String, errMsg))
MESSAGE(CG_SET_USER_DEVICEID, 100028, Logic, necessary, (Secret, oldDeviceID), (Secret, newDeviceID))
MESSAGE(GC_SET_USER_DEVICEID, 100029, Logic, necessary, (String, errMsg))
MESSAGE(CG_IDCARD_VALIDATE, 100030, Logic, necessary, (Byte, verify), (Secret, realName), (Secret, idCard),
        (Secret, phoneNum))
MESSAGE(GC_IDCARD_VALIDATE, 100031, Logic, necessary, (Byte, success), (Int, age), (String, errMsg))
// Answered by GC_HAS_NO_MATCHING, or by GC_BATTLE_KEY and GC_SWITCH_TO_BATTLE_GROUND.
MESSAGE(CG_MATCHING_STATE, 100032, Logic, necessary)
MESSAGE(GC_HAS_NO_MATCHING, 100033, Logic, necessary)
MESSAGE(GC_RECONNECT_BATTLE_STATE, 100034, Logic, necessary, (Byte, sceneState), (Long, partnerUserId),
        (String, partnerNickname), (String, partnerPhoto))
MESSAGE(CG_GIVEUP_LAST_RAIDS, 100035, Logic, necessary, (Byte, giveUp))
MESSAGE(CG_ASK_ROOKIE_EVENT, 100036, Logic, necessary, (Byte, force))
MESSAGE(CG_ASK_PERDAY_EVENT, 100037, Logic, necessary, (Byte, force))
MESSAGE(GC_ROOKIE_EVENT, 100038, Logic, necessary, (Byte, force), (LIST(EventReward), rewards))
MESSAGE(GC_PERDAY_EVENT, 100039, Logic, necessary, (Byte, force), (LIST(EventReward), rewards))
MESSAGE(GC_NO_ROOKIE_EVENT, 100040, Logic, necessary)
MESSAGE(GC_NO_PERDAY_EVENT, 100041, Logic, necessary)
MESSAGE(CG_GET_ROOKIE_REWARD, 100042, Logic, necessary)
MESSAGE(CG_GET_ONE_ROOKIE_REWARD, 100043, Logic, necessary, (Byte, day))
MESSAGE(CG_GET_PERDAY_REWARD, 100044, Logic, necessary, (Byte, day))
// `promotionType`: 1 the newcomers' sign-in, 4 the weekly one.
MESSAGE(GC_ROOKIE_STATE, 100045, Logic, necessary, (Byte, promotionType), (Byte, day), (EventReward, reward))
MESSAGE(GC_SHOW_EVENT_WEAPON, 100046, Logic, necessary, (Short, weaponId), (Long, expireTime))
MESSAGE(GC_NEW_YEAR_TIME, 100047, Logic, necessary, (Int, beginTimeSpan), (Int, endTimeSpan))
MESSAGE(CG_FIGHT_SHARE, 100048, Logic, necessary, (Short, gold))
MESSAGE(GC_FIGHT_SHARE, 100049, Logic, necessary, (Short, gold))
MESSAGE(CG_GET_SHARE_INFO, 100050, Logic, necessary)
MESSAGE(GC_GET_SHARE_INFO, 100051, Logic, necessary, (Short, shareGold), (Byte, fightShare), (Byte, registShare),
        (Byte, shareCount), (LIST(EventReward), registRewards), (LIST(EventReward), fightRewards))
MESSAGE(CG_DAILY_SHARE, 100052, Logic, necessary)
MESSAGE(GC_DAILY_SHARE, 100053, Logic, necessary, (Short, gold), (Int, curGold))
MESSAGE(CG_UPDATE_NEW_GUIDE, 100054, Logic, necessary, (String, newGuide))
// `isAll` 1: everybody, the local player included. 0: arrivals, or exactly one player whose look changed.
MESSAGE(GC_ADD_PLAYER_SCENE, 100055, Logic, necessary, (Byte, isAll), (LIST(PlayerSceneInfo), players))
MESSAGE(GC_UPDATE_NEW_GUIDE, 100056, Logic, necessary)
MESSAGE(CG_GET_MATCH_TIMES, 100057, Logic, necessary)
MESSAGE(GC_GET_MATCH_TIMES, 100058, Logic, necessary, (Int, matchTimes))
MESSAGE(GC_TUTORIAL_NUM, 100059, Logic, necessary, (Int, tutorialNum))
MESSAGE(CG_ONLINE_UPDATE, 100060, Logic, necessary)
MESSAGE(GC_CHANGE_DAY, 100061, Logic, necessary, (Long, todayOnline))
MESSAGE(CG_GET_USER_ADDITION, 100062, Logic, necessary)
MESSAGE(GC_USER_ADDITION, 100063, Logic, necessary, (Double, vipExpAddition), (Double, vipGoldAddition),
        (Double, vipSeasonExpAddition), (Short, onePointFiveExpCount), (Short, onePointFiveGoldCount),
        (Short, doubleExpCount), (Short, doubleGoldCount), (Int, onePointFiveExpTime), (Int, onePointFiveGoldTime),
        (Int, doubleExpTime), (Int, doubleGoldTime))
MESSAGE(GC_USER_GRADE, 100064, Logic, necessary, (Int, soloScore), (Int, soloGrade), (Int, duoScore), (Int, duoGrade),
        (Int, squadScore), (Int, squadGrade), (Long, endTime))
MESSAGE(GC_COST_ADV_ADD_BUFF, 100065, Logic, necessary, (String, ErrMsg), (Int, gemsNum), (Int, goldNum))
// `isFirst` 1 enters the hub.
MESSAGE(CG_SCENE_MOVE, 100066, Logic, necessary, (Byte, isFirst), (Float, x), (Float, y))
MESSAGE(GC_GIVEUP_LAST_RAIDS, 100067, Logic, necessary, (Byte, giveUp), (Int, addGold), (LIST(Int), pickUpEquips),
        (Int, raidsId), (Int, levelId), (LIST(PveOverPlayerInfoWeaponInfo), pickUpWeaponInfos))
MESSAGE(GC_SCENE_MOVE, 100068, Logic, necessary, (Long, userId), (Float, x), (Float, y))
MESSAGE(GC_PLAYER_LEAVE_SCENE, 100069, Logic, necessary, (Long, userId))
MESSAGE(CG_LEAVE_SCENE, 100070, Logic, necessary)
MESSAGE(CG_ADD_SCENE_NO_VAR, 100071, Logic, necessary, (Int, sceneId), (Float, x), (Float, y))
MESSAGE(GC_ADD_POINT_SCENE, 100072, Logic, necessary, (Int, sceneId), (Long, userId), (Float, x), (Float, y))
MESSAGE(CG_GET_SCENE_LIST, 100073, Logic, necessary)
MESSAGE(GC_GET_SCENE_LIST, 100074, Logic, necessary, (LIST(SceneListInfo), scenes))
MESSAGE(CG_GET_SCENEPLAYER_LIST, 100075, Logic, necessary)
MESSAGE(GC_GET_SCENEPLAYER_LIST, 100076, Logic, necessary, (LIST(ScenePlayerInfo), players))
MESSAGE(CG_CHANGE_SCENE, 100077, Logic, necessary, (Int, sceneId))
MESSAGE(GC_CHANGE_SCENE, 100078, Logic, necessary, (String, errMsg))
