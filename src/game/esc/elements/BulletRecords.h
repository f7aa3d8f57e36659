// The element records of what a bullet is made from. `id` names the look; times are in seconds unless a field says
// updates, lengths in map points.
#pragma once

#include <optional>
#include <vector>

#include "engine/Geometry.h"
#include "game/esc/ElementData.h"

// What happens where a bullet ends.
struct ExplodeData {
    static constexpr int Blast = 1, Magma = 2;

    std::optional<int> id;          // none: no explosion, though perhaps a follow-up
    std::optional<bool> out;        // true: only when the bullet runs out; false: only on contact; none: both
    std::optional<int> probability; // percent; none: always
    int model = Blast;
    std::optional<float> r; // for a round body; otherwise `size` counts
    std::optional<Size> size;
    Vec2 offset{};
    int spaceDt = 0;             // updates between two hits of magma
    std::optional<int> duration; // updates
    int hitType = 0;
    std::optional<int> buffId;
    std::optional<int> next; // the launcher fired where the bullet runs out
    std::optional<int> nextProbability;
};

namespace element {

// Values of `bitmaskType`.
constexpr int StoppedByWalls = 1;
constexpr int PassesWalls = 2;

// A growth of the body.
struct BodyScale {
    float delay = 0;
    float duration = 0;
    float scale = 1;
};

// A bullet whose picture turns into the direction of flight.
struct Bullet {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Bullet;

    int id = 0;
    int bitmaskType = StoppedByWalls;
    Vec2 offset{};
    std::optional<float> r; // for a round body; otherwise `size` counts
    std::optional<Size> size;
    std::optional<BodyScale> bodyScale;
};

// A bullet whose picture faces either left or right. A slot lists it under Bullet.
struct BulletB {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::BulletB;

    int id = 0;
    int bitmaskType = StoppedByWalls;
    Vec2 offset{};
    Size size{};
};

struct FixedBullet {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::FixedBullet;

    int id = 0;
    int bitmaskType = PassesWalls;
    Vec2 offset{};
    float r = 0;
    float scale = 1;
    float bodyDelay = 0;
};

struct Chop {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Chop;

    int id = 0;
    Vec2 offset{};
    std::optional<Size> size;
    std::vector<Vec2> polygon; // wins over `size`
    std::optional<BodyScale> bodyScale;
};

struct SectorBullet {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::SectorBullet;

    int id = 0;
    int audio = 0;
    int number = 0;
    float radius = 0;
    float angle = 0; // degrees
    float speed = 0; // growth of the reach
    float fixed = 0; // reach at the start
    float scale = 1;
    bool wall = false;
    // Only for the witch gun's decorative fan.
    float start = 0;
    float borderAngle = 0; // degrees
    int animId = 0;
};

struct Explode {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Explode;

    ExplodeData explode;

    std::optional<int64_t> Id() const { return explode.id; }
    int SubKind() const { return explode.model; }
};

struct Laser {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Laser;
    struct ScaleTo {
        float duration = 0;
        float scale = 1;
    };

    int id = 0;
    float w = 0;
    float h = 0;
    // The turn per update. Degrees in the launcher data; the factory hands the model radians.
    float speedRad = 0;
    ScaleTo scaleTo;
    float tipRadius = 0;
};

// A trail. A slot lists it under Warn.
struct Tail {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Tail;

    int id = 0;
    float delay = 0;
};

struct Warn {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Warn;
    static constexpr int Circle = 1, Line = 2, Thrown = 3;

    int id = 0;
    float showDelay = 0;
    int duration = 0; // updates
    // Circle.
    float r = 0;
    // Line.
    float w = 0;
    float h = 0;
    // Thrown.
    int model = 0;
    float speed = 0;
    float height = 0;
    float scale = 1;

    int SubKind() const { return id; }
};

} // namespace element
