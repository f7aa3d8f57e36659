// Points and rectangles as data files write them, in a row of numbers: [x, y], [x, y, width, height].
#pragma once

#include <vector>

#include "engine/Geometry.h"
#include "engine/Json.h"

// `first` is the place of x in the row.
inline Vec2 pointOf(const Json& numbers, size_t first = 0) {
    return {numbers[first].asFloat(), numbers[first + 1].asFloat()};
}

inline Rect rectOf(const Json& numbers, size_t first = 0) {
    return {pointOf(numbers, first), {numbers[first + 2].asFloat(), numbers[first + 3].asFloat()}};
}

inline std::vector<Rect> rectsOf(const Json& list) {
    std::vector<Rect> rects;
    for (const Json& numbers : list.items()) rects.push_back(rectOf(numbers));
    return rects;
}
