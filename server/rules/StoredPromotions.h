// What the events page's events remember of a player.
#pragma once

#include "app/messages_cn/Declare.h"

// `traded`: the rows that candy has paid for. `missions`: the daily tasks that are the missions of `missionDay`.
// `toppedUpOn`: the day of play of the first payment. `topUpDays`: the days whose gifts have been taken.
RECORD(StoredPromotions, (Byte, toppedUp), (Byte, topUpClaimed), (LIST(Int), traded), (Int, missionDay),
       (LIST(Int), missions), (Int, toppedUpOn), (LIST(Int), topUpDays), (Byte, starterTaken))
