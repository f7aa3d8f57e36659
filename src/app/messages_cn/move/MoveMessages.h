// Positions and movement in a match.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(CG_MOVE_POSITION, 101101, Battle, plain, (Float, x), (Float, y), (Short, levelId))
MESSAGE(GC_MOVE_POSITION, 101102, Battle, plain, (Long, userId), (Float, x), (Float, y))
MESSAGE(CG_MOVE_IN_GRASS, 101103, Battle, necessary, (Short, state))
// `scale` is in percent.
MESSAGE(GC_COLLISION_CHANGE, 101104, Battle, necessary, (Long, userId), (Short, collisionWidth),
        (Short, collisionHeight), (Short, scale))
MESSAGE(GC_CHANGE_SPEED, 101105, Battle, necessary, (Long, userId), (Float, speed))
MESSAGE(GC_FLASH_COOL_DOWN, 101106, Battle, necessary)
