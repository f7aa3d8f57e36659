#include "engine/Geometry.h"

Rect Affine::apply(const Rect& rect) const {
    const Size size{std::abs(a * rect.width) + std::abs(c * rect.height),
                    std::abs(b * rect.width) + std::abs(d * rect.height)};
    return Rect::around(apply(rect.center()), size);
}

Affine Affine::inverse() const {
    constexpr float FarAway = 1e9f;
    const float det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, FarAway, FarAway};
    return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
}
