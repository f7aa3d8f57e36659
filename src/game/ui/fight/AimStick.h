// The small sticks that aim skills, blinks and props: a press shows a ring and a cancel mark, a drag aims, and the
// release acts unless it is on the mark. On a desktop a key holds the stick too, and the pointer aims.
#pragma once

#include "varogame/Joystick.h"

class AimStick : public Node {
public:
    void Enable();
    // Ends a drag without acting.
    void Disable();
    bool IsEnable() const { return _enabled; }
    // Where the cancel mark is, from the stick.
    void SetCancelPos(float x, float y);
    // Puts the knob at this offset, without aiming there.
    void SetSight(float x, float y);
    // The same for an offset on the map.
    void PointAt(Vec2 offset);

protected:
    struct Look {
        float radius = 0;
        std::shared_ptr<Node> press; // round a held stick
        std::shared_ptr<Node> cancel;
        float trembleReach = 0; // a finger that stays within it doesn't aim
    };

    AimStick(const Look& look, std::initializer_list<Key> keys);

    // Ends a drag without acting.
    void Reset();
    void ShowMarks(bool shown);

    // Whether this press begins a drag.
    virtual bool CanBegin() = 0;
    virtual void OnBegin() = 0;
    // `offset` is on the map, from the brawler, and at most as long as the reach.
    virtual void OnAim(Vec2 offset) = 0;
    // `offset` is from the mark's center.
    virtual bool IsOnCancel(Vec2 offset) const = 0;
    // The finger has come onto the cancel mark, or left it.
    virtual void OnCancelChange(bool onCancel) = 0;
    // However the drag ends.
    virtual void OnEnd() = 0;
    // After OnEnd, unless the drag was canceled.
    virtual void OnRelease() = 0;
    // How far the full stick reaches on the map; 0 for a skill or prop that needs no aim.
    virtual float Reach() const = 0;

private:
    void onExit() override { Reset(); }
    void begin();
    void moveTo(Vec2 location);
    void release(Vec2 location);
    void end();
    void onKey(bool pressed);
    void followPointer();
    void aim(Vec2 knob);

    Look _look;
    bool _enabled = true;
    bool _dragging = false;
    bool _onCancel = false;
    bool _keyAims = false;
    bool _steered = false; // the finger has left its first place
    std::shared_ptr<Joystick> _joystick;
    std::shared_ptr<Node> _sight;
};
