// What the events page's events remember of a player.
#pragma once

#include "app/messages_cn/Declare.h"

// `traded`: the rows that candy has paid for. `missions`: the daily tasks that are the missions of that day.
RECORD(StoredPromotions, (Byte, toppedUp), (Byte, topUpClaimed), (LIST(Int), traded), (Int, missionDay),
       (LIST(Int), missions))
