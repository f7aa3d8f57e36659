// General notices of the server.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(SYSTEM_MESSAGE, 100901, Logic, plain, (String, content), (Short, showType))
MESSAGE(SUCCESS_MESSAGE, 100902, Logic, plain, (Int, requestType))
MESSAGE(BIG_MESSAGE, 100903, Logic, plain, (LIST(Int), emptyArray))
MESSAGE(PLAYER_INIT, 100904, Logic, plain)
