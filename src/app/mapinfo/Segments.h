// Segments against upright rectangles.
#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"

struct NearestPoint {
    Vec2 point;
    float distance = 0;
};

// The same area with a size that isn't negative.
Rect rectScalar(float x, float y, float width, float height);

constexpr bool pointEqualPoint(Vec2 pos1, Vec2 pos2) { return pos1 == pos2; }
// The earlier point wins a tie.
std::optional<NearestPoint> getPointByMinDistance(const std::vector<Vec2>& pointTable, Vec2 pt);

// Where the segment first meets an edge of `rect`. `lineRect` is the segment's bounding box, from `rectScalar`.
std::optional<NearestPoint> lineIntersectsRect(Vec2 startPoint, Vec2 endPoint, const Rect& lineRect, const Rect& rect);
// Whether the segment crosses, touches or lies in the rectangle.
bool line_rect_intersection(Vec2 start_p, Vec2 end_p, const Rect& rect);
