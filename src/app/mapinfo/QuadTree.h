// What lies on a map, found by where it lies. It holds rectangles, or records with one in their field `box`:
//
//     QuadTree<TrapRecord> traps({{}, map.size()});
//     traps.insert(trap);
//     for (const TrapRecord& trap : traps.retrieve(view)) ...
#pragma once

#include <utility>
#include <vector>

#include "engine/Geometry.h"

namespace classic {

template <class T>
class QuadTree {
public:
    static constexpr size_t MaxObjects = 20; // a leaf with more of them splits
    static constexpr int MaxDepth = 6;

    explicit QuadTree(const Rect& rect, int depth = 0) : _rect(rect), _depth(depth) {}

    void insert(T object) {
        if (const int index = _nodes.empty() ? -1 : getIndex(boxOf(object)); index >= 0) {
            return _nodes[index].insert(std::move(object));
        }
        _objects.push_back(std::move(object));
        if (_nodes.empty() && _objects.size() > MaxObjects && _depth < MaxDepth) split();
    }

    // Copies of all entries that overlap the rectangle. Those that only touch it may be missing.
    std::vector<T> retrieve(const Rect& query) const {
        std::vector<T> found;
        collect(query, found);
        return found;
    }

    // The entries that lie across this node's quarters; all entries as long as it hasn't split.
    std::vector<T>& objects() { return _objects; }

private:
    static const Rect& boxOf(const Rect& rect) { return rect; }
    template <class Record>
    static const Rect& boxOf(const Record& record) {
        return record.box;
    }

    // The quarter that holds the whole rectangle: 0 upper right, 1 upper left, 2 lower left, 3 lower right; else -1.
    int getIndex(const Rect& rect) const {
        const Vec2 mid = _rect.center();
        const bool isRight = rect.x >= mid.x;
        const bool isLeft = rect.right() <= mid.x;
        if (rect.y >= mid.y) return isRight ? 0 : isLeft ? 1 : -1;
        if (rect.top() <= mid.y) return isLeft ? 2 : isRight ? 3 : -1;
        return -1;
    }

    void split() {
        const Vec2 mid = _rect.center();
        const Size half{_rect.width / 2, _rect.height / 2};
        for (const Vec2 corner : {mid, Vec2{_rect.x, mid.y}, Vec2{_rect.x, _rect.y}, Vec2{mid.x, _rect.y}}) {
            _nodes.emplace_back(Rect{corner, half}, _depth + 1);
        }
        for (T& object : std::exchange(_objects, {})) insert(std::move(object));
    }

    void collect(const Rect& query, std::vector<T>& found) const {
        if (!_nodes.empty()) {
            const int index = getIndex(query);
            for (int quarter = 0; quarter < 4; ++quarter) {
                // A query that lies across the lines asks every quarter that it reaches, once.
                if (index < 0 ? _nodes[quarter]._rect.intersects(query) : quarter == index) {
                    _nodes[quarter].collect(query, found);
                }
            }
        }
        for (const T& object : _objects) {
            if (boxOf(object).intersects(query)) found.push_back(object);
        }
    }

    Rect _rect;
    int _depth;
    std::vector<T> _objects;
    std::vector<QuadTree> _nodes; // none, or four
};

} // namespace classic
