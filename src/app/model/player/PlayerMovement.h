// How a player gets about: the own one by the stick, the others by what the server relays, and everybody by parachute
// and by flash.
#pragma once

#include <deque>
#include <map>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"

struct GC_PLAYER_FALLING_DOWN;

namespace classic {

class Player;

class PlayerMovement {
public:
    explicit PlayerMovement(Player& player) : _player(player) {}

    // The point that is shown now; everybody reads the player's place here.
    Vec2 CurrPos() const { return _currPos; }
    // The tile under it, counted from the map's top left; (0, 0) outside the map.
    Vec2 CurrTilePos() const { return _currTilePos; }
    // True from a step onto another tile until the grass has seen it.
    bool TileChanged() const { return _tileChanged; }
    void ClearTileChanged() { _tileChanged = false; }
    // Radians, counter-clockwise from the map's x axis.
    float MoveRadian() const { return _moveRadian; }
    // 0 standing, 1 moving; a frozen or rooted player stays at 0.
    int MoveState() const { return _moveState; }
    void setMoveState(int state);
    void setMoveRadian(float radian);
    bool isReallyStop() const { return _moveFrame == _targetMoveFrame; }
    // The highest order id of a move that was taken; the map layer drops older ones.
    uint64_t moveOrderId = 0;

    void updatePosition(float dt);
    void addTargetPosition(Vec2 position);
    // Places the node and its body.
    void SetPoint(Vec2 point);
    // Starts anew at the record's point, with nothing left to replay.
    void Place(Vec2 point);
    static constexpr std::string_view getRunAnimationName() { return "run"; }

    // The own player's request.
    void flash();
    // The server's answer: the teleport.
    void flashTo(Vec2 point);
    // For 3 seconds after a flash nobody hears the player.
    bool IsNoSoundHandler() const { return _isNoSoundHandler; }

    // Shows the player as its height wants: on its feet with its weapons, or under its parachute.
    void updateMode();
    // The own steps sound while they go on.
    void updateStepSound();
    void updateScale(float dt);
    void downToGround(const GC_PLAYER_FALLING_DOWN& landing);
    void addCloud();

private:
    void selfMove(float dt);
    void otherMove(float dt);

    Player& _player;
    Vec2 _currPos;
    Vec2 _currTilePos;
    bool _tileChanged = true;
    float _moveRadian = 0;
    int _moveState = 0;
    int _moveFrame = 0;
    int _targetMoveFrame = 0;
    bool _isNoSoundHandler = false;
};

} // namespace classic
