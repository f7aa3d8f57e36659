// What an account keeps of the shooting range.
#pragma once

#include "app/messages_cn/rodeo/RodeoMessages.h"

// How often an entry of the ticket shops has been bought.
RECORD(StoredRangePurchase, (Int, id), (Int, count))
// `tries`: the bought ones. `free`: the free ones left on `day`, such as 20261231. While `levels` isn't empty, a duel
// hasn't been settled; `lives` were bought in it, the last one for `lifeLevel`. `paidLevels`: how many levels of the
// last duel were paid.
RECORD(StoredRange, (Long, points), (Long, gold), (Long, silver), (Int, day), (Int, free), (Int, tries),
       (LIST(RodeoInfo), levels), (Seconds, startedAt), (Int, lives), (Int, lifeLevel), (Int, paidLevels),
       (LIST(StoredRangePurchase), purchases))
