// A time for which something was bought. Purchases of one thing lengthen each other: see `Terms` in Dates.h.
#pragma once

#include "app/messages_cn/Declare.h"

RECORD(StoredTerm, (Seconds, since), (Until, until))
