// The heartbeats of both links.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(CG_HEARTBEAT_TCP, 100601, Logic, plain)
// Unix milliseconds.
MESSAGE(GC_HEARTBEAT_TCP, 100602, Logic, plain, (Long, sysTime))
MESSAGE(CG_HEARTBEAT_UDP, 100603, Battle, plain, (Byte, id))
MESSAGE(CG_RECEIVE, 100604, Battle, plain)
MESSAGE(GC_RECEIVE, 100605, Logic, plain)
// Answers CG_HEARTBEAT_UDP, over the battle link.
MESSAGE(GC_HEARTBEAT, 100606, Logic, plain, (Byte, id))
