// Friends, friend requests and the search for players.
#pragma once

#include "app/messages_cn/Declare.h"

// `state`: 0 offline, 1 in a match, 2 matching, 3 idle.
RECORD(Friend, (Long, friendId), (String, friendName), (String, photo), (Byte, state), (Short, level), (Int, cups),
       (Int, sex), (String, city), (Int, combats))

MESSAGE(CG_SEARCH_FRIEND, 101001, Logic, plain, (String, userName))
MESSAGE(GC_SEARCH_FRIEND, 101002, Logic, plain, (String, errMsg), (LIST(Friend), userList))
MESSAGE(CG_ADD_FRIEND, 101003, Logic, plain, (Long, friendId))
// `errMsg`: "" `friend_` asks the player, "success" the player's request was delivered, else a text key.
MESSAGE(GC_ADD_FRIEND, 101004, Logic, plain, (String, errMsg), (Friend, friend_))
MESSAGE(CG_ADD_FRIEND_CANCEL, 101005, Logic, plain, (Long, friendId))
MESSAGE(CG_ADD_FRIEND_AGREE, 101006, Logic, plain, (Long, friendId))
// `errMsg`: "" the other side accepted, "success" the player did, else a text key.
MESSAGE(GC_ADD_FRIEND_AGREE, 101007, Logic, plain, (String, errMsg), (Friend, friend_))
MESSAGE(CG_DELETE_FRIEND, 101008, Logic, plain, (Long, friendId))
MESSAGE(GC_DELETE_FRIEND, 101009, Logic, plain, (Long, friendId))
MESSAGE(CG_APPLY_FRIEND_LIST, 101010, Logic, plain)
MESSAGE(GC_APPLY_FRIEND_LIST, 101011, Logic, plain, (LIST(Friend), applyList))
MESSAGE(CG_FRIEND_LIST, 101012, Logic, plain)
MESSAGE(GC_FRIEND_LIST, 101013, Logic, plain, (LIST(Friend), friendList))
MESSAGE(CG_SEARCH_FRIENDWITHID, 101014, Logic, plain, (String, userID))
MESSAGE(GC_SEARCH_FRIENDWITHID, 101015, Logic, plain, (String, errMsg), (LIST(Friend), userList))
MESSAGE(GC_UPDATE_FRIEND_STATE, 101016, Logic, plain, (Friend, friendState))
