// How players move: the local player by the stick, the others by what the server relays, and everybody by parachute and
// by flash.
//
// The local player's steps are computed and sent to the server five frames before they are shown. For other players,
// the gaps between the server's points are filled up to one point a frame.
#pragma once

#include <deque>
#include <map>
#include <optional>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Audio.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"

struct Skydiving;

namespace classic {

class Player;

class PlayerMovement {
public:
    explicit PlayerMovement(Player& player) : _player(player) {}
    ~PlayerMovement();

    // The point that is shown now. All other code takes the player's place from here.
    Vec2 CurrPos() const { return _currPos; }
    // The tile under the player, counted from the map's top left; (0, 0) outside the map.
    Vec2 CurrTilePos() const { return _currTilePos.value_or(Vec2{}); }
    // Radians, counter-clockwise from the map's x axis.
    float MoveRadian() const { return _moveRadian; }
    // 0 standing, 1 moving; a frozen or rooted player stays at 0.
    int MoveState() const { return _moveState; }
    void setMoveState(int state);
    // Steers the player. A confused player turns the other way.
    void setMoveRadian(float radian);
    // Turns the player to exactly this direction.
    void faceTo(float radian);
    bool isReallyStop() const { return _moveFrame == _targetMoveFrame; }
    // The highest order id of a move that was applied; the map layer drops older ones.
    uint64_t moveOrderId = 0;

    void updatePosition(float dt);
    void addTargetPosition(Vec2 position);
    // Places the node and its body.
    void SetPoint(Vec2 point);
    // Starts again from a point, with nothing left to replay.
    void Place(Vec2 point);
    // Stops a dead player on the spot, and silences the steps.
    void Halt();
    static constexpr std::string_view getRunAnimationName() { return "run"; }

    // Asks the server for the local player's flash.
    void flash();
    // The server's answer: the teleport.
    void flashTo(Vec2 point);
    // For 3 seconds after a flash nobody hears the player.
    bool IsNoSoundHandler() const { return _noSoundTime > 0; }

    // Shows the player standing with the weapons or under the parachute, depending on the height.
    void updateMode();
    // Starts or stops the sound of the steps. Only a watched player has one.
    void updateStepSound();
    void updateScale(float dt);
    // The player has just landed, and pauses for a moment.
    void downToGround();
    void addCloud();

private:
    struct Step {
        Vec2 position;
        float radian = 0;
    };

    void selfMove(float dt);
    void otherMove();
    void computeStep(float dt);
    void sendStep(Vec2 point);
    void showStep(Vec2 point);
    void dropSteps();
    void resetFrames();
    void setRunning(bool running);
    void enterTile(Vec2 point);
    void markWatchTarget() const;

    void showOnGround();
    void showInAir();
    void equipRecord();
    // Puts the gun into the player's hand, with a full clip.
    void takeUpGun();

    Player& _player;
    Vec2 _currPos;
    Vec2 _prePos; // the last computed or relayed point, where the next step starts
    std::optional<Vec2> _currTilePos;
    float _moveRadian = 0;
    int _moveState = 0;
    bool _isMoving = false; // as the figure shows it
    bool _isOnFeet = false; // the same
    SoundHandle _runSound;

    // --- The local player's steps, by the frame that shows them.

    std::map<int, Vec2> _ownSteps;
    std::optional<Vec2> _dragedPosition;
    int _moveFrame = 0;
    int _targetMoveFrame = 0;
    int _sendFrame = 0;
    float _moveTime = 0; // since the last point was sent

    // --- The relayed steps, the oldest first.

    std::deque<Step> _relayed;
    int _stopNumber = 0; // empty frames left before the player counts as standing
    float _frameTime = 1.F / 60;

    // --- Seconds that are left.

    float _flashTime = 0;
    float _noSoundTime = 0;
    float _landingTime = 0;

    // --- In the air.

    std::shared_ptr<Skydiving> _parachute;
    SoundHandle _windSound;
    float _height = 0; // falls every frame; the record's height stays until the landing
    bool _isScaledToNormal = false;
};

} // namespace classic
