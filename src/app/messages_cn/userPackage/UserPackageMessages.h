// The battle camp's bag: parachutes, flags and props.
#pragma once

#include "app/messages_cn/AccountRecords.h"

RECORD(UserOwnBagItem, (Int, id), (Short, itemType), (Int, count))

MESSAGE(CG_GET_USER_PACKAGE, 102701, Logic, plain)
MESSAGE(GC_GET_USER_PACKAGE, 102702, Logic, plain, (Int, usingParachute), (Int, usingFlag),
        (LIST(UserOwnParachutes), ownParachutes), (LIST(UserOwnFlags), ownFlags), (LIST(UserOwnBagItem), ownItems))
