// Teams, invitations, matchmaking and the switch into a match.
#pragma once

#include "app/messages_cn/MatchRecords.h"

RECORD(MapItemCreateEntity, (Int, id), (Short, num))

MESSAGE(CG_INVITE_PLAYER_MATCH, 100801, Logic, plain, (Long, userId), (Int, gameType))
MESSAGE(CG_ACCEPT_INVITED_MATCH, 100802, Logic, plain, (Long, userId), (Int, sceneId))
MESSAGE(CG_REFUSE_INVITED_MATCH, 100803, Logic, plain, (Long, userId))
MESSAGE(CG_MATCH_MAKING, 100804, Logic, plain, (Byte, matchMode), (Byte, aiMode), (Byte, matchPartner), (Int, raidsId))
MESSAGE(CG_CANCEL_MATCH_MAKING, 100805, Logic, plain)
MESSAGE(GC_CANCEL_MATCH_MAKING, 100806, Logic, necessary, (Byte, success))
MESSAGE(CG_REAL_ADD_TO_BATTLE, 100807, Battle, plain, (Long, userId), (Int, levelId))
MESSAGE(GC_REAL_ADD_TO_BATTLE, 100808, Battle, necessary, (Long, userId), (Int, levelId))
MESSAGE(CG_LEAVE_TEAM_STATE, 100809, Logic, plain)
// `reason`: 0 left, 1 kicked, 2 dissolved.
MESSAGE(GC_LEAVE_TEAM_STATE, 100810, Logic, plain, (Long, userId), (Byte, reason), (String, nickname))
MESSAGE(CG_LEAVE_ROOM_ON_TEAM_MODE, 100811, Battle, plain)
MESSAGE(CG_MATCH_READY_STATE, 100812, Logic, plain, (Byte, state))
MESSAGE(GC_MATCH_READY_STATE, 100813, Logic, plain, (Byte, state), (Long, userId))
MESSAGE(CG_CHANGE_MATCH_STATE, 100814, Logic, necessary, (Byte, matchMode), (Byte, autoMatchOthers))
MESSAGE(GC_CHANGE_MATCH_STATE, 100815, Logic, necessary, (Byte, matchMode), (Byte, autoMatchOthers))
MESSAGE(CG_GIVE_LEADER, 100816, Logic, necessary, (Long, userId))
MESSAGE(CG_KICKING_PLAYER, 100817, Logic, necessary, (Long, userId))
MESSAGE(CG_TEAM_STATE, 100818, Logic, necessary)
MESSAGE(CG_MATCH_TEAM, 100819, Logic, necessary)
MESSAGE(GC_MATCH_TEAM, 100820, Logic, necessary)
MESSAGE(CG_CANCEL_MATCH_TEAM, 100821, Logic, necessary)
MESSAGE(GC_CANCEL_MATCH_TEAM, 100822, Logic, necessary)
MESSAGE(CG_AUTO_FOLLOW_JUMP, 100823, Battle, necessary, (Int, FollowJump))
MESSAGE(GC_AUTO_FOLLOW_JUMP, 100824, Battle, necessary, (String, ErrMsg), (Int, FollowJump), (Long, FollowId))
MESSAGE(GC_RECEIVE_INVITE_FRIEND_MATCH, 100825, Logic, plain, (Long, userId), (String, userName), (Int, sceneId),
        (Byte, sex), (Int, combats), (Int, aimRewardId), (Int, gameType))
MESSAGE(GC_ACCEPT_FRIEND_FAIL, 100826, Logic, plain, (String, errMsg))
MESSAGE(GC_ACCEPT_FRIEND_INFO, 100827, Logic, plain, (Long, leaderId), (Secret, teamKey),
        (LIST(PartnerInfo), partnerInfos))
// `sceneState`: 1 waiting area, 2 under way. `partnerInfos` includes the player, and is empty without a team.
MESSAGE(GC_SWITCH_TO_BATTLE_GROUND, 100828, Logic, plain, (Int, mapId), (Int, roomId), (Secret, teamKey),
        (Byte, sceneState), (Byte, gameType), (Byte, onAutoMatch), (Secret, battleKey), (LIST(Short), dances),
        (Byte, isBossRoom), (Int, raidsId), (Int, levelId), (Int, group), (Int, maxGroup), (LIST(Int), monsters),
        (PlayerCombatInfo, playerInfo), (LIST(PartnerInfo), partnerInfos), (LIST(MapItemCreateEntity), createItems),
        (Long, leaderId))
MESSAGE(GC_PARTNER_JUMP, 100829, Logic, plain, (Long, userId), (String, nickname))
MESSAGE(GC_MATCH_TIME_OUT, 100830, Logic, necessary)
MESSAGE(GC_YOU_ARE_MATCHING, 100831, Logic, necessary, (Byte, gameType))
MESSAGE(GC_LEADER_CHANGE, 100832, Logic, necessary, (Long, userId))
MESSAGE(GC_CHANGE_MATCH_STATE_FAIL, 100833, Logic, necessary)
MESSAGE(GC_PARTNER_CHANGE, 100834, Logic, necessary, (PartnerInfo, partnerInfo))
MESSAGE(GC_PARTNER_STATE_CHANGE, 100835, Logic, necessary, (Long, userId), (Byte, state))
MESSAGE(GC_REFUSE_INVITED_MESSAGE, 100836, Logic, necessary, (String, userName), (String, errMsg))
MESSAGE(GC_MATCH_OVER_TIME, 100837, Logic, necessary, (String, errMsg))
MESSAGE(GC_MATCH_TEAM_SUCCESS, 100838, Logic, necessary, (Long, leaderId), (Secret, teamKey),
        (LIST(PartnerInfo), partnerInfos))
