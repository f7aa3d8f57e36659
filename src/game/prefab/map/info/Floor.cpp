#include "game/prefab/map/info/Floor.h"

namespace {

// Relative to the feet.
constexpr Rect Bullet{-14, 8, 28, 40};

Rect blockedFeet(const Rect& wall, const Rect& body) {
    return {wall.x - body.right(), wall.y - body.top(), wall.width + body.width, wall.height + body.height};
}

bool crosses(const Rect& rect, Vec2 from, Vec2 to) {
    float enter = 0;
    float leave = 1;
    const auto clip = [&](float start, float delta, float low, float high) {
        if (delta == 0) return start > low && start < high;
        const float a = (low - start) / delta;
        const float b = (high - start) / delta;
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
        return enter < leave;
    };
    return clip(from.x, to.x - from.x, rect.x, rect.right()) && clip(from.y, to.y - from.y, rect.y, rect.top());
}

bool crossesAny(const std::vector<Rect>& rects, Vec2 from, Vec2 to) {
    return std::any_of(rects.begin(), rects.end(), [&](const Rect& rect) { return crosses(rect, from, to); });
}

} // namespace

Floor::Floor(const MapLayout& layout, Vec2 entrance, float cell, const Rect& walker)
    : _cell(cell), _columns(layout.size.width / cell) {
    for (const Rect& wall : layout.bodys.wall) {
        _noWalking.push_back(blockedFeet(wall, walker));
        _noShooting.push_back(blockedFeet(wall, Bullet));
    }
    for (const Rect& water : layout.bodys.throughA) _noWalking.push_back(blockedFeet(water, walker));

    // The outermost cells stay closed, so that every open cell has eight neighbors.
    const int rows = layout.size.height / cell;
    _open.resize(_columns * rows);
    for (int row = 1; row < rows - 1; ++row) std::fill_n(_open.begin() + row * _columns + 1, _columns - 2, true);
    for (const Rect& blocked : _noWalking) close(blocked, rows);
    for (size_t at = 0; at < _open.size(); ++at) {
        if (_open[at]) _spots.push_back(middleOf(at));
    }
    const std::vector<int> ways = flood(cellOf(spotNear(entrance)), -1);
    for (size_t at = 0; at < ways.size(); ++at) _open[at] = ways[at] >= 0;
    std::erase_if(_spots, [this](Vec2 spot) { return !_open[cellOf(spot)]; });

    if (layout.triggerAnimLayer.empty()) return;
    const Rect& sill = layout.triggerAnimLayer.front().bodys.at(0);
    _door = {sill.center().x, sill.y - 14};
}

// Closes every cell whose middle lies inside.
void Floor::close(const Rect& blocked, int rows) {
    const auto firstAfter = [this](float edge) { return static_cast<int>(std::floor(edge / _cell - 0.5f)) + 1; };
    const auto lastBefore = [this](float edge) { return static_cast<int>(std::ceil(edge / _cell - 0.5f)) - 1; };
    const int left = std::max(0, firstAfter(blocked.x));
    const int right = std::min(_columns - 1, lastBefore(blocked.right()));
    const int top = std::min(rows - 1, lastBefore(blocked.top()));
    for (int row = std::max(0, firstAfter(blocked.y)); row <= top && left <= right; ++row)
        std::fill_n(_open.begin() + row * _columns + left, right - left + 1, false);
}

bool Floor::canStand(Vec2 point) const { return canWalk(point, point); }

bool Floor::canWalk(Vec2 from, Vec2 to) const { return !crossesAny(_noWalking, from, to); }

bool Floor::canShoot(Vec2 from, Vec2 to) const {
    // Walls this close to either end of the shot don't count.
    constexpr float Slack = 25;
    if (from.distanceTo(to) <= 2 * Slack) return true;
    const Vec2 slack = (to - from).normalized() * Slack;
    return !crossesAny(_noShooting, from + slack, to - slack);
}

int Floor::cellOf(Vec2 point) const {
    const int rows = static_cast<int>(_open.size()) / _columns;
    return std::clamp<int>(point.y / _cell, 0, rows - 1) * _columns + std::clamp<int>(point.x / _cell, 0, _columns - 1);
}

Vec2 Floor::middleOf(int cell) const { return Vec2{cell % _columns + 0.5, cell / _columns + 0.5} * _cell; }

Vec2 Floor::spotNear(Vec2 point) const {
    if (const int cell = cellOf(point); _open[cell]) return middleOf(cell);
    return *std::min_element(_spots.begin(), _spots.end(), [point](Vec2 a, Vec2 b) {
        return (a - point).lengthSquared() < (b - point).lengthSquared();
    });
}

std::vector<int> Floor::flood(int goal, int until, bool slantwise) const {
    std::vector<int> ways(_open.size(), -1);
    std::vector<int> queue{ways[goal] = goal};
    const auto reach = [&](int neighbour, int from) {
        if (!_open[neighbour] || ways[neighbour] >= 0) return;
        ways[neighbour] = from;
        queue.push_back(neighbour);
    };
    for (size_t next = 0; next < queue.size() && queue[next] != until; ++next) {
        const int cell = queue[next];
        for (const int side : {1, -1, _columns, -_columns}) reach(cell + side, cell);
        if (!slantwise) continue;
        // A diagonal step mustn't cut the corner of a closed cell.
        for (const int across : {1, -1}) {
            for (const int along : {_columns, -_columns}) {
                if (_open[cell + across] && _open[cell + along]) reach(cell + across + along, cell);
            }
        }
    }
    return ways;
}

Vec2 Floor::stepTowards(Vec2 from, Vec2 goal, float limit) const {
    Vec2 end = goal;
    if (!canWalk(from, goal)) {
        int cell = cellOf(spotNear(from));
        const std::vector<int> ways = flood(cellOf(spotNear(goal)), cell);
        end = middleOf(cell);
        while (ways[cell] != cell && canWalk(from, middleOf(ways[cell]))) end = middleOf(cell = ways[cell]);
    }
    return from.distanceTo(end) <= limit ? end : from + (end - from).normalized() * limit;
}

std::vector<Vec2> Floor::wayTo(Vec2 goal, Vec2 from) const {
    if (canWalk(from, goal)) return {goal};
    int cell = cellOf(spotNear(from));
    const std::vector<int> ways = flood(cellOf(spotNear(goal)), cell, true);
    std::vector<Vec2> corners;
    for (Vec2 last = from; ways[cell] >= 0; cell = ways[cell]) {
        // The next cell is out of sight from the last corner, so this one is a corner too.
        if (ways[cell] == cell || !canWalk(last, middleOf(ways[cell]))) corners.push_back(last = middleOf(cell));
        if (ways[cell] == cell) break;
    }
    return corners;
}
