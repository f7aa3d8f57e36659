#include "game/prefab/map/info/MapLayout.h"

Rect MapLayout::MissileArea() const {
    constexpr float Margin = 50;
    const Rect wholeFloor{50, 50, size.width - 100, size.height - 125};
    return (fullAttackArea.empty() ? wholeFloor : fullAttackArea).grown(-Margin);
}

bool MapLayout::IsFree(const Rect& body) const {
    const auto overlaps = [&](const Rect& other) {
        return other.x < body.right() && body.x < other.right() && other.y < body.top() && body.y < other.top();
    };
    return std::none_of(bodys.wall.begin(), bodys.wall.end(), overlaps) &&
           std::none_of(bodys.throughA.begin(), bodys.throughA.end(), overlaps);
}
