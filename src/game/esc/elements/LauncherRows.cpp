// The classes of what fires: guns, monster abilities and the prop thrower.
#include "game/esc/ElementFactory.h"
#include "game/esc/elements/BrawlerRecords.h"

std::vector<ElementRow> ElementFactory::LauncherRows() { return {}; }
