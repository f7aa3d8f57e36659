// The column of round buttons at the right edge of the first generation's match, and a test for narrow screens.
#pragma once

#include "app/ui/Layout.h"
#include "engine/Director.h"

namespace classic {

// `y` from the screen's lower edge.
inline Vec2 controlColumn(float y) {
    constexpr float HalfButton = 50;
    const float width = Director::size().width;
    return {std::min(0.88F * width + 90, width - HalfButton) - safeMargin().left, y};
}

// Too narrow for everything that stands in the top row and right below it.
inline bool isNarrowScreen() { return Director::size().width < 1200; }

} // namespace classic
