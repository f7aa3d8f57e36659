// Private chat between friends.
#pragma once

#include "app/messages_cn/Declare.h"

// `userId` is the author.
RECORD(FriendChat, (Long, userId), (String, message), (Int, presentType), (Int, presentNum), (Milliseconds, sendTime))

MESSAGE(CG_MAINMENU_CHAT_MESSAGE, 101301, Chat, plain, (Int, messageId), (Long, sendToUserId), (String, message))
MESSAGE(GC_MAINMENU_CHAT_MESSAGE, 101302, Chat, plain, (LIST(FriendChat), chatArray), (Long, chatIndex))
MESSAGE(CG_SYN_CHAT_INDEX, 101303, Chat, plain, (Long, chatIndex))
MESSAGE(GC_RECEIVE_CHAT, 101304, Chat, plain, (Int, messageId), (Long, time))
MESSAGE(GC_SCEREE_ERROR, 101305, Chat, plain, (String, errMsg))
