// The column of round buttons at the right edge of the first generation's match.
#pragma once

#include "app/utility/Layout.h"
#include "engine/Director.h"

namespace classic {

// `y` from the screen's lower edge.
inline Vec2 controlColumn(float y) { return {0.88F * Director::size().width + 90 - safeMargin().left, y}; }

} // namespace classic
