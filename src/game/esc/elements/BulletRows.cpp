// The classes of bullet models, trails and warnings.
#include "game/esc/ElementFactory.h"
#include "game/esc/elements/BulletRecords.h"

std::vector<ElementRow> ElementFactory::BulletRows() { return {}; }
