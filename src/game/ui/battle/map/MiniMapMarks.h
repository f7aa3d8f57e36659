// Marks that are the same on the minimaps of both generations' battles. Places and lengths are minimap points, and the
// nodes that hold the marks are as large as the minimap.
#pragma once

#include "engine/Node.h"

class Sprite;
struct GC_START_AIRBOX;

// Rings that draw the eye to a point: `cycles` times three.
struct MiniMapSignal {
    float startScale;
    float minStartScale;
    float endScale;
    float ringSize; // at scale 1
    int cycles;
    float ringTime;
    float gap;   // before each ring
    float pause; // after each cycle
    Color color;
};

void addMiniMapSignal(Node& signals, const MiniMapSignal& kind, Vec2 point, float radius);

// The plane that brings an air drop, and its route, which shows until the box drops. With `isEaten`, the part behind
// the plane disappears. `ratio`: minimap points for each map unit.
void addAirdropFlight(Node& map, const GC_START_AIRBOX& drop, float ratio, bool isEaten = false);

// The picture's own radius.
constexpr float MiniSafeCircleRadius = 82;
// Names a new safe zone and lets its ring pulse for a while.
void announceSafeZone(Node& map, Vec2 center, float radius);
std::shared_ptr<Node> addNoSafeZone(Node& map, Vec2 center);

// The red disc of a bombing, hidden until it is placed.
std::shared_ptr<Sprite> addBombDisc(Node& map);
void placeBombDisc(Sprite& disc, Vec2 center, float radius);
