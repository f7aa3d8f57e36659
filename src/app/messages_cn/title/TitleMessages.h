// The player's titles.
#pragma once

#include "app/messages_cn/Declare.h"

RECORD(UserOwnTitle, (Int, titleId), (Byte, isOwn), (Byte, state), (Int, unlockRate), (Long, endTime))

MESSAGE(CG_GET_USER_TITLES, 102501, Logic, plain)
MESSAGE(GC_GET_USER_TITLES, 102502, Logic, plain, (LIST(UserOwnTitle), userTitles))
MESSAGE(CG_SET_USE_TITLE, 102503, Logic, plain, (Int, titleId))
MESSAGE(GC_SET_USE_TITLE, 102504, Logic, plain, (String, errMsg), (Int, oldTitleId), (Int, newTitleId),
        (Long, titleLeftTime), (Int, force))
MESSAGE(CG_REFRESH_USE_TITLE, 102505, Logic, plain)
MESSAGE(GC_REFRESH_USE_TITLE, 102506, Logic, plain, (Int, useTitleId), (Long, titleLeftTime))
MESSAGE(GC_GET_NEW_TITLE, 102507, Logic, necessary, (UserOwnTitle, userTitle))
