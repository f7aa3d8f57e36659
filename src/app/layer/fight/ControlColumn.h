// The column of round buttons at the right edge of the first generation's match.
#pragma once

#include "app/utility/Layout.h"
#include "engine/Director.h"

namespace classic {

// `y` from the screen's lower edge.
inline Vec2 controlColumn(float y) {
    constexpr float HalfButton = 50;
    const float width = Director::size().width;
    return {std::min(0.88F * width + 90, width - HalfButton) - safeMargin().left, y};
}

} // namespace classic
