// A time for which something was bought, as accounts keep it. `Terms.h` says how several work together.
#pragma once

#include "app/messages_cn/Declare.h"

RECORD(StoredTerm, (Seconds, since), (Until, until))

namespace server {

// All purchases of one thing, the oldest first.
using Terms = std::vector<record::StoredTerm>;

} // namespace server
