// What an account keeps of the shooting range.
#pragma once

#include "app/messages_cn/rodeo/RodeoMessages.h"

// How often an entry of the ticket shops has been bought.
RECORD(StoredRangePurchase, (Int, id), (Int, count))
// `tries` are bought ones; `free` ones are those left on `day`, such as 20261231. While `levels` aren't empty a duel
// hasn't been settled, with the lives bought in it, the last one for `lifeLevel`. `paidLevels` are those of the last
// duel.
RECORD(StoredRange, (Long, points), (Long, gold), (Long, silver), (Int, day), (Int, free), (Int, tries),
       (LIST(RodeoInfo), levels), (Seconds, startedAt), (Int, lives), (Int, lifeLevel), (Int, paidLevels),
       (LIST(StoredRangePurchase), purchases))
