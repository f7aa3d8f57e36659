// Where a straight path on the classic match's map first meets an obstacle.
#include "app/manager/GameManager.h"
#include "app/mapinfo/MatchMaps.h"
#include "app/mapinfo/Segments.h"

namespace {
double cross(Vec2 a, Vec2 b) { return static_cast<double>(a.x) * b.y - static_cast<double>(a.y) * b.x; }
} // namespace

std::vector<Rect> GameManager::getBarrierArray(const Rect& rect) { return MatchMaps::getBarrierArray(rect); }

// Compares positions along both segments, not coordinates: rounding can move the point off an upright edge.
std::optional<Vec2> GameManager::isLineCrossLine(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    const double denominator = cross(b - a, d - c);
    if (denominator == 0) return std::nullopt;
    const double alongFirst = cross(c - a, d - c) / denominator;
    const double alongSecond = cross(c - a, b - a) / denominator;
    if (alongFirst < 0 || alongFirst > 1 || alongSecond < 0 || alongSecond > 1) return std::nullopt;
    return Vec2{static_cast<float>(a.x + (b.x - a.x) * alongFirst), static_cast<float>(a.y + (b.y - a.y) * alongFirst)};
}

std::vector<Vec2> GameManager::getCollisionPoints(Vec2 point1, Vec2 point2, const Rect& rect) {
    const float right = rect.x + rect.width;
    const float top = rect.y + rect.height;
    const Vec2 corners[] = {{rect.x, rect.y}, {right, rect.y}, {right, top}, {rect.x, top}};
    std::vector<Vec2> points;
    for (int edge = 0; edge < 4; ++edge) {
        if (const auto point = isLineCrossLine(point1, point2, corners[edge], corners[(edge + 1) % 4])) {
            points.push_back(*point);
        }
    }
    return points;
}

std::optional<Vec2> GameManager::getNearestCollisionPoint(Vec2 startPoint, Vec2 endPoint) {
    const Vec2 path = endPoint - startPoint;
    std::vector<Vec2> crossings;
    for (const Rect& box : getBarrierArray(rectScalar(startPoint.x, startPoint.y, path.x, path.y))) {
        for (const Vec2 point : getCollisionPoints(startPoint, endPoint, box)) crossings.push_back(point);
    }
    const auto nearest = getPointByMinDistance(crossings, startPoint);
    return nearest ? std::optional(nearest->point) : std::nullopt;
}
