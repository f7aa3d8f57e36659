// The components of place, movement and camera. Lengths are map points, speeds points a second, angles radians
// counter-clockwise from +x; time here is the frame's `dt`.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "game/esc/Component.h"
#include "game/esc/ComponentData.h"

// The direction of a vector in [0, 2π), as the movement code takes it.
float DirectionOf(Vec2 vector);

namespace component {

// The prefab system calls the prefab's OnUpdate every frame.
struct Prefab : ComponentOf<G_COMPONENT_TYPES::PREFAB> {};

struct Point : ComponentOf<G_COMPONENT_TYPES::POINT> {
    explicit Point(Vec2 at = {}) : x(at.x), y(at.y) {}
    Vec2 Get() const { return {x, y}; }
    void Set(Vec2 at) {
        x = at.x;
        y = at.y;
    }

    float x;
    float y;
};

struct Scale : ComponentOf<G_COMPONENT_TYPES::SCALE> {
    float scale = 1;
};

struct Move : ComponentOf<G_COMPONENT_TYPES::MOVE> {
    // With this `speed` the entity stays in place, while its skin keeps the running pose.
    static constexpr float RunningOnTheSpot = 0.001f;
    static constexpr int Right = 1, Left = 2;

    float rad = 0;
    float speed = 0;
    float baseSpeed = 0;
    float maxSpeed = 0;   // after gun weight, shoes and buffs
    float buffSpeed = 0;  // a fraction
    float shoesSpeed = 0; // a fraction
    float gunSpeed = 0;   // the gun's weight times 10
    int direction = 0;    // which way the entity faces: Right or Left
};

// Makes the entity slide along walls and rivers. The movement system fills the fields before each wall test.
struct MoveContact : ComponentOf<G_COMPONENT_TYPES::MOVE_CONTACT> {
    float step = 0;
    Vec2 from;
    Vec2 offset;
};

// Makes the entity walk in straight lines through the points that the server sends.
struct MoveToLine : ComponentOf<G_COMPONENT_TYPES::MOVE_TO_LINE> {
    struct Waypoint {
        Vec2 target;
        float distance = 0;       // still to go
        std::optional<float> rad; // fixed when the waypoint becomes the first
    };

    // Enables the walk and appends `target`. The new distance is measured from the last waypoint, or from `position` if
    // there is none. Returns false and appends nothing if the walk already ends at `target`. The caller sets the speed.
    bool Append(Vec2 position, Vec2 target);

    std::vector<Waypoint> array;
    int delayCount = 0; // updates left of the pause at the last waypoint
    int delayMax = 0;
    float haste = 1;    // speed factor to walk all waypoints in the time that the last one alone would take
    bool normal = true; // false: walks at 1.2 times its speed while `distance` is above 0
    float distance = 0;
};

struct UniformSpeed : ComponentOf<G_COMPONENT_TYPES::UNIFORM_SPEED> {
    std::vector<SpeedStage> array;
    int index = 1;      // from 1
    float duration = 0; // spent in the current stage
    float velocity = 0;
};

// Runs `callFunc` once, when `range` has been travelled.
struct OutRange : ComponentOf<G_COMPONENT_TYPES::OUT_RANGE> {
    float range = 0;
    float temp = 0;
    std::function<void()> callFunc;
};

struct InRange : ComponentOf<G_COMPONENT_TYPES::IN_RANGE> {
    float range = 0;
};

// A boomerang: turns round after each `distance`, and ends after `range` in all.
struct RevertLine : ComponentOf<G_COMPONENT_TYPES::REVERT_LINE> {
    float distance = 0;
    float range = 0;
    float delay = 0; // the pause at the first turn
    float tempDis = 0;
    float tempRange = 0;
    float tempDelay = 0;
    float tempSpeed = 0;
    std::function<void(::Entity&)> callFunc;
    std::function<void()> revertCallFunc;
};

// Moves the entity in a circle around `pointC` + `offset`. Without `pointC` or `c` the entity flies straight.
struct Annular : ComponentOf<G_COMPONENT_TYPES::ANNULAR> {
    float temp = 0; // distance along the circle
    float r = 0;
    float c = 0; // circumference
    Vec2 offset;
    Ref<Point> pointC;
    float moveRadOffset = 0; // angle between position on the circle and heading, in half turns
};

// Pulls the entity towards `point`, but no closer than 0.3 of `radius`.
struct BlackHole : ComponentOf<G_COMPONENT_TYPES::BLACK_HOLE> {
    Ref<Point> point; // a caster's own, or one from EntityManager::Make
    float radius = 0;
    float speed = 0;
};

// Steers the entity to a spot 30 above `targetPointC`.
struct Chaser : ComponentOf<G_COMPONENT_TYPES::CHASER> {
    Ref<Point> targetPointC;
    float nearRange = 0;
    float endRange = 10;
    int type = 0; // 1 once `callFuncNear` has run
    std::function<void()> callFuncNear;
    std::function<void()> callFuncEnd;
};

struct TimeRotate : ComponentOf<G_COMPONENT_TYPES::TIME_ROTATE> {
    float rad = 0;
    float tempRad = 0;
    float time = 0;
    float tempTime = 0;
};

// The movement system tells the server where the entity is.
struct SendPosition : ComponentOf<G_COMPONENT_TYPES::SEND_POSITION> {};

// The player's sticks steer the entity.
struct ControlTarget : ComponentOf<G_COMPONENT_TYPES::CONTROL_TARGET> {};

// The camera follows the entity.
struct FollowTarget : ComponentOf<G_COMPONENT_TYPES::FOLLOW_TARGET> {
    int count = 0;
    std::optional<Vec2> start; // set it, and the camera glides from there
    std::optional<Vec2> ended; // the glide's goal, in place of the entity
};

struct FollowCamera : ComponentOf<G_COMPONENT_TYPES::FOLLOW_CAMERA> {};

struct Follower : ComponentOf<G_COMPONENT_TYPES::FOLLOWER> {
    Follower();

    std::string type;
    Vec2 target;
    Vec2 now;
};

// The hub map.
struct Map : ComponentOf<G_COMPONENT_TYPES::MAP> {
    Size mapSize;
    Size tileSize;
    float maxWidth = 0;
    float maxHeight = 0;
};

// Makes the player's hero walk to a building of the hub by itself.
struct AutoPath : ComponentOf<G_COMPONENT_TYPES::AUTO_PATH> {
    std::optional<int> targetType;
    std::optional<Rect> targetRect;
    std::optional<Vec2> target;
};

// The roofs and grass that the entity stands in, as counts by trigger id.
struct TriggerCollector : ComponentOf<G_COMPONENT_TYPES::TRIGGER_COLLECTOR> {
    std::map<int, int> roof;
    std::map<int, int> grassland;
    int roofLength = 0;
};

// When this hero has walked into a room, the server is asked for the room's monsters.
struct TriggerShowMonster : ComponentOf<G_COMPONENT_TYPES::TRIGGER_SHOW_MONSTER> {
    float timer = 0;
    bool isStart = false;
};

} // namespace component
