// A bombing of part of the field. Every client drops the same bombs and tests its own player; this class tells where
// they fall, so that the rules can test the computer players.
#pragma once

#include <optional>
#include <vector>

#include "game/tables/BattleBombs.h"

namespace server {

class Bombing {
public:
    static constexpr float Radius = 700;
    static constexpr int Countdown = 5;
    static constexpr int Bombs = 20;

    // The first generation's clients derive the bombs from the room's number.
    explicit Bombing(std::optional<int> roomId) : _roomId(roomId) {}

    void announce(Vec2 center);
    // The points that bombs have hit since the last call.
    std::vector<Vec2> tick();

    // Whether somebody can have been hit just now.
    bool isFalling() const;
    Vec2 center() const { return _center; }
    // Whether a bomb at `bomb` hits a player who stands at `feet`.
    bool hits(Vec2 bomb, Vec2 feet) const;

private:
    struct Bomb {
        Vec2 at;
        double fallsAt;
    };

    void drawByRoom();
    void drawInTurn();

    std::optional<int> _roomId;
    Vec2 _center;
    std::vector<Bomb> _bombs;
    double _announcedAt = -60;
    BattleBombs _draws;
};

} // namespace server
