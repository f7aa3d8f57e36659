#include "app/mapinfo/Segments.h"

Rect rectScalar(float x, float y, float width, float height) {
    return {x + std::min(width, 0.f), y + std::min(height, 0.f), std::abs(width), std::abs(height)};
}

std::optional<NearestPoint> getPointByMinDistance(const std::vector<Vec2>& pointTable, Vec2 pt) {
    std::optional<NearestPoint> nearest;
    for (const Vec2 point : pointTable) {
        const float distance = pt.distanceTo(point);
        if (!nearest || distance < nearest->distance) nearest = {point, distance};
    }
    return nearest;
}

std::optional<NearestPoint> lineIntersectsRect(Vec2 startPoint, Vec2 endPoint, const Rect& lineRect, const Rect& rect) {
    const Vec2 way = endPoint - startPoint;
    std::vector<Vec2> crossings;
    const auto collect = [&](Vec2 point) {
        if (lineRect.contains(point) && rect.contains(point)) crossings.push_back(point);
    };
    // Each point takes its edge's own coordinate, so that rounding can't push it off the rectangle.
    for (const float x : {rect.x, rect.right()}) {
        if (way.x != 0) collect({x, startPoint.y + (x - startPoint.x) * way.y / way.x});
    }
    for (const float y : {rect.top(), rect.y}) {
        if (way.y != 0) collect({startPoint.x + (y - startPoint.y) * way.x / way.y, y});
    }
    return getPointByMinDistance(crossings, startPoint);
}

bool line_rect_intersection(Vec2 start_p, Vec2 end_p, const Rect& rect) {
    const Rect box = rectScalar(rect.x, rect.y, rect.width, rect.height);
    const Vec2 way = end_p - start_p;
    const auto separates = [&](Vec2 a, Vec2 b) { return way.cross(a - start_p) * way.cross(b - start_p) <= 0; };
    const bool linePasses =
        separates({box.x, box.top()}, {box.right(), box.y}) || separates(box.origin(), {box.right(), box.top()});
    return linePasses && box.intersects(rectScalar(start_p.x, start_p.y, way.x, way.y));
}
