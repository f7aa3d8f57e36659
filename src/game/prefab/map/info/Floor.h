// Where brawlers can stand and walk on a map, and what a bullet can reach. A point is the place of a walker's feet.
#pragma once

#include <vector>

#include "game/prefab/map/info/MapLayout.h"

class Floor {
public:
    // The area that a walker's feet cover, relative to the walker's point.
    static constexpr Rect Walker{-22, -4, 44, 38};

    // Only what can be reached on foot from `entrance` counts as floor. `cell` is the width of its squares.
    Floor(const MapLayout& layout, Vec2 entrance, float cell = 25, const Rect& walker = Walker);

    bool canStand(Vec2 point) const;
    bool canWalk(Vec2 from, Vec2 to) const;
    // Over water too.
    bool canShoot(Vec2 from, Vec2 to) const;

    // The middle of every cell of the floor.
    const std::vector<Vec2>& spots() const { return _spots; }
    Vec2 spotNear(Vec2 point) const;
    // The end of the next straight stretch on the shortest way, at most `limit` from here.
    Vec2 stepTowards(Vec2 from, Vec2 goal, float limit) const;
    // The corners of the shortest way, `goal` or the spot nearest to it included.
    std::vector<Vec2> wayTo(Vec2 goal, Vec2 from) const;
    // Where to stand to be in the room's door.
    Vec2 door() const { return _door; }

private:
    void close(const Rect& blocked, int rows);
    int cellOf(Vec2 point) const;
    Vec2 middleOf(int cell) const;
    // For each cell the next one on its way to `goal`, or -1. Ends early once `until` is known.
    std::vector<int> flood(int goal, int until, bool slantwise = false) const;

    float _cell;
    // The points at which the feet, or a bullet above them, would touch an obstacle.
    std::vector<Rect> _noWalking;
    std::vector<Rect> _noShooting;
    int _columns;
    std::vector<char> _open;
    std::vector<Vec2> _spots;
    Vec2 _door;
};
