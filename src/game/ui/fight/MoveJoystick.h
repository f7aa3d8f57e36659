// The floating move stick: it centers itself under a finger in the screen's lower left and posts its readings on the
// controller queue. On a desktop W, A, S and D drive it too. Its position is its home.
#pragma once

#include "engine/Node.h"

class Joystick;
class Sprite;

class MoveJoystick : public Node {
public:
    static constexpr float Radius = 120;

    // `isMain` is the hub's stick, which the mouse may drag as well; in a match the mouse shoots.
    static std::shared_ptr<MoveJoystick> Create(bool isMain = false);

    explicit MoveJoystick(bool isMain);

    // Switching it off posts a stop.
    void Enable(bool v);
    // While this is off, only stops are posted.
    void EnableMsg(bool v) { _sending = v; }
    void Show();
    void Hide();
    // Drops the finger and goes back to its home, without posting a reading.
    void Rest();

private:
    void onExit() override;
    bool acceptsInput() const;
    void _OnTouchBegan(const Touch& touch);
    void _OnUpdatePoint(Vec2 point, float rad);
    void readHeld();
    void centreAt(Vec2 centre);

    bool _isMain;
    bool _enable = true;
    bool _sending = true;
    bool _steering = false; // the latest reading wasn't a stop

    std::shared_ptr<Joystick> _joystick;
    std::shared_ptr<Node> _visual;
    std::shared_ptr<Sprite> _knob;
};
