// Profile, leaderboards, promotions, feedback, season results, the trophy road and reward grants.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/RewardRecords.h"

RECORD(RankUser, (Long, userId), (String, nickName), (String, photos), (Int, force))
// `rank` -1: not ranked.
RECORD(RankInfo, (Long, count), (Long, rank), (LIST(RankUser), users))
RECORD(RankOpen, (Int, rankType), (Int, orderNum), (LIST(Int), raidsIds))
// `state`: 0 not done, 1 claimable, 2 claimed, 3 owned. `rewardInfo` is a JSON array of {itemId, count}.
RECORD(Promotion, (Int, id), (String, title), (String, content), (Short, contentType), (Short, promotionType),
       (Short, level), (Int, stageCount), (Int, doneCount), (Byte, state), (String, rewardInfo), (Byte, unlock),
       (Int, orderId), (Long, endTime))
RECORD(FeedBack, (Int, id), (String, userName), (String, theme), (String, content), (Int, feedbackType), (Int, readed),
       (Milliseconds, createTime))
RECORD(RankReward, (Short, rankBegin), (Short, rankEnd), (Short, gold), (Short, gems))
RECORD(SeasonScoreInfo, (Short, seasonId), (Short, grade), (Int, score), (Short, avoidDowngrading), (Int, winTimes),
       (Int, gameTimes), (Int, totalKills), (Int, totalDamage), (Int, totalAliveTime), (Int, totalMark),
       (Int, openAirDrop), (Int, maxKills), (Int, maxDamage), (Int, maxAliveTime), (Byte, gameType))
RECORD(BattleLogInfo, (Long, id), (Long, userId), (String, nickName), (Long, kills), (Short, exp), (Byte, mode),
       (Short, rank), (Int, cups), (Int, addCups), (Double, mark), (Int, weaponId), (Byte, weaponShowLevel),
       (Milliseconds, time))
// `state`: 1 not reached, 2 claimed, 3 claimable.
RECORD(CupsTask, (Short, cups), (Short, state))
// `state`: 0 not reached, 1 claimable, 2 claimed.
RECORD(ActiveBox, (Int, id), (Short, active), (Byte, state), (LIST(BoxItem), items))

MESSAGE(CG_RESET_ROLE_NAME, 100301, Logic, plain, (String, newName))
MESSAGE(GC_RESET_ROLE_NAME, 100302, Logic, necessary, (Byte, success), (String, errMsg), (Long, money))
// Here 0 is female and 1 male.
MESSAGE(CG_RESET_SEX, 100303, Logic, necessary, (Byte, sex))
MESSAGE(GC_RESET_SEX, 100304, Logic, necessary, (Byte, success), (Byte, sex), (String, errMsg))
MESSAGE(CG_RESET_SIGNATURE, 100305, Logic, necessary, (String, signature))
MESSAGE(GC_RESET_SIGNATURE, 100306, Logic, necessary, (Byte, success), (String, errMsg))
MESSAGE(CG_GET_PLAYER_INFO, 100307, Logic, necessary)
MESSAGE(CG_GET_USER_INFO, 100308, Logic, necessary, (Long, userId))
// `rankModel`: 1 single, 2 team. Rows count from 0, both ends included.
MESSAGE(CG_RANK_LIST, 100309, Logic, plain, (Short, rankModel), (Short, rankType), (Int, raidsId), (Short, startRow),
        (Short, endRow))
MESSAGE(GC_RANK_LIST, 100310, Logic, necessary, (Short, rankModel), (Short, rankType), (Int, raidsId), (Int, resetTime),
        (Int, rewardGroup), (LIST(RankInfo), ranks), (RankInfo, playerRank), (RankInfo, oldRank), (Byte, received),
        (Short, startRow), (Short, endRow), (Byte, isEnd))
MESSAGE(CG_GET_RANK_REWARD, 100311, Logic, necessary, (Short, rankModel), (Short, rankType))
MESSAGE(CG_GET_RANK_OPEN_LIST, 100312, Logic, necessary)
MESSAGE(GC_GET_RANK_OPEN_LIST, 100313, Logic, necessary, (LIST(RankOpen), rankOpenArr))
MESSAGE(CG_PROMOTION_LIST, 100314, Logic, necessary)
MESSAGE(GC_PROMOTION_LIST, 100315, Logic, necessary, (LIST(Promotion), promotions))
MESSAGE(CG_ACTIVE_PROMOTION, 100316, Logic, necessary)
MESSAGE(CG_PROMOTION_DETAIL, 100317, Logic, necessary, (Short, promotionId))
MESSAGE(GC_PROMOTION_DETAIL, 100318, Logic, necessary, (Short, promotionId), (LIST(Promotion), promotions))
MESSAGE(CG_GET_PROMOTION_REWARD, 100319, Logic, necessary, (Short, promotionId), (Short, stageId))
// 0 asks for the threads, another id for that thread's messages.
MESSAGE(CG_FEEDBACK_LIST, 100320, Logic, necessary, (Long, feedBackId))
MESSAGE(GC_FEEDBACK_LIST, 100321, Logic, necessary, (Long, feedBackId), (LIST(FeedBack), feedBackList))
MESSAGE(GC_GAME_OVER_GRADE, 100322, Logic, necessary, (Short, gameType), (Short, oldGrade), (Short, oldIntegral),
        (Short, curGrade), (Int, curScore), (Short, protectCount), (Byte, isProtect), (Byte, seasonOver))
MESSAGE(CG_CREATE_FEEDBACK, 100323, Logic, necessary, (Long, feedBackId), (Byte, feedBackType), (String, theme),
        (String, content))
MESSAGE(GC_CREATE_FEEDBACK, 100324, Logic, necessary, (Byte, success), (String, errMsg))
MESSAGE(GC_CHANGE_PHOTO, 100325, Logic, necessary, (String, photo))
MESSAGE(GC_PLAYER_INFO, 100326, Logic, necessary, (Long, gold), (Long, gems))
MESSAGE(GC_USER_INFO, 100327, Logic, necessary, (UserInfo, user))
MESSAGE(GC_RANK_REWARD, 100328, Logic, necessary, (LIST(RankReward), dayTop), (String, dayRefreshTime),
        (String, weekRefreshTime))
MESSAGE(GC_LAST_REWARD, 100329, Logic, necessary, (LIST(Byte), lastReward), (LIST(Byte), cpLastReward))
MESSAGE(GC_PROMOTION_PAGE, 100330, Logic, necessary, (Short, promotionId))
MESSAGE(GC_PROMOTION_PAGE_DETAIL, 100331, Logic, necessary, (Short, promotionId), (LIST(EventReward), promotions))
MESSAGE(GC_NEW_FEEDBACK, 100332, Logic, necessary, (Long, feedBackId))
MESSAGE(CG_SEASON_DETAIL, 100333, Logic, necessary, (Long, userId))
MESSAGE(GC_SEASON_DETAIL, 100334, Logic, necessary, (Int, cups), (LIST(SeasonScoreInfo), seasonScoreList))
MESSAGE(CG_BATTLE_LOGS, 100335, Logic, necessary, (Long, userId))
MESSAGE(GC_BATTLE_LOGS, 100336, Logic, necessary, (LIST(BattleLogInfo), logInfos))
MESSAGE(CG_GET_SEASON_REWARD, 100337, Logic, necessary)
MESSAGE(CG_RECEIVE_SEASON_REWARD, 100338, Logic, necessary)
MESSAGE(CG_CUPS_INFO, 100339, Logic, necessary)
MESSAGE(GC_CUPS_INFO, 100340, Logic, necessary, (Int, cups), (Int, maxCups), (LIST(CupsTask), tasks))
MESSAGE(CG_RECEIVE_CUPS_REWARD, 100341, Logic, necessary, (Short, cups))
MESSAGE(GC_RECEIVE_CUPS_REWARD, 100342, Logic, necessary, (Byte, success), (String, msg), (Short, cups),
        (Long, currentGold), (Long, currentGems), (LIST(Reward), rewards))
MESSAGE(CG_MAIN_SCENE_BUTTON_CLICK, 100343, Logic, necessary, (String, clikId), (String, clickMsg))
MESSAGE(CG_BUTTON_RED, 100344, Logic, necessary)
MESSAGE(GC_BUTTON_RED, 100345, Logic, necessary, (Int, buttonId))
MESSAGE(CG_CHAT_IN_MAINSCENE, 100346, Logic, necessary, (Byte, channel), (Short, msgType), (String, content))
MESSAGE(GC_CHAT_IN_MAINSCENE, 100347, Logic, necessary, (Long, senderId), (Short, msgType), (String, content))
MESSAGE(CG_UPDATE_TEAM_MESSAGE, 100348, Logic, necessary, (Int, aimRaidsId), (Byte, custom), (String, enounce),
        (Int, rewardId), (Byte, sendBarrage), (Int, gameType))
MESSAGE(GC_UPDATE_TEAM_MESSAGE, 100349, Logic, necessary, (String, errMsg), (Int, aimRaidsId), (String, enounce),
        (Byte, custom), (Int, rewardId), (Byte, sendBarrage))
MESSAGE(GC_COMPETITION_SEASON_OVER, 100350, Logic, necessary, (Short, curSeasonId), (Short, oldGrade),
        (Short, curGrade), (Short, rewardGold), (Short, rewardFungible), (Long, seasonStartTime), (Long, seasonEndTime))
MESSAGE(GC_HAS_SEASON_OVER_REWARD, 100351, Logic, necessary)
MESSAGE(GC_ACTIVE_LIST, 100352, Logic, necessary, (Short, dayActive), (Short, weekActive), (LIST(ActiveBox), boxList))
MESSAGE(GC_LEVEL_UP, 100353, Logic, necessary, (Short, from), (Short, to), (Short, curExp), (Short, maxExp),
        (Int, curGold), (LIST(Reward), rewards))
MESSAGE(GC_VIP_LEVEL_UP, 100354, Logic, necessary, (Short, oldLevel), (Short, newLevel), (Int, totalPay))
MESSAGE(GC_UNLOCK_WEAPON, 100355, Logic, necessary, (LIST(Int), weaponIdList))
MESSAGE(GC_PARTNER_UPDATE_TEAM_INFO, 100356, Logic, necessary, (Int, aimRaidsId), (Int, rewardId))
MESSAGE(GC_GET_REWARD, 101404, Logic, necessary, (Byte, success), (String, msg), (Short, boxType), (Int, boxId),
        (Int, curBoxNum), (Long, currentGold), (Long, currentGems), (Long, currentFungible), (LIST(Reward), rewards))
MESSAGE(GC_GET_BOX_REWARD, 101405, Logic, necessary, (Byte, success), (String, msg), (Short, boxType), (Int, boxId),
        (Int, curBoxNum), (Long, currentGold), (Long, currentGems), (Long, currentFungible), (LIST(Reward), rewards))
MESSAGE(GC_GET_PACKAGE_REWARD, 101406, Logic, necessary, (Byte, success), (String, msg), (Short, boxType), (Int, boxId),
        (Int, curBoxNum), (Long, currentGold), (Long, currentGems), (Long, currentFungible), (LIST(Reward), rewards))
