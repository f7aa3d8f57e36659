// What an account remembers of the lobby's boxes, the trophy road and sharing.
#pragma once

#include "app/messages_cn/Declare.h"

// `opened` today; `sincePromise`: openings since the last new gun.
RECORD(StoredBox, (Int, fragments), (Int, opened), (Int, sincePromise))
// As they were on `day`, such as 20261231. Battles have taken `drained` fragments from the pool, which began to fill
// again at `drainedAt`; the next `doubles` fragments count double.
RECORD(StoredBoxes, (Int, day), (StoredBox, silver), (StoredBox, gold), (StoredBox, super), (Int, drained),
       (Seconds, drainedAt), (Int, doubles))
// `claimed`: levels of the road.
RECORD(StoredTrophyRoad, (Int, maxCups), (LIST(Int), claimed))
// `shares`: how many on `day`. `results`: how many battles were ever shared; the latest is `lastResult`.
RECORD(StoredSharing, (Int, day), (Int, shares), (Int, results), (Int, lastResult))
