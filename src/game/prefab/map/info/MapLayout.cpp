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

Vec2 MapLayout::Landing(Vec2 from, Vec2 to) const {
    constexpr Size Body{30, 40};
    constexpr int Steps = 20;
    const auto isFree = [&](Vec2 feet) { return IsFree({feet - Vec2{Body.width / 2, 0}, Body}); };
    // A throw that begins inside a wall is first moved towards the middle of the room.
    for (int i = 0; i < Steps && !isFree(from); ++i) from = lerp(from, size.center(), 0.1f);
    Vec2 place = from;
    for (int i = 1; i <= Steps; ++i) {
        const Vec2 next = lerp(from, to, static_cast<float>(i) / Steps);
        if (!isFree(next)) break;
        place = next;
    }
    return place;
}
