// A virtual stick whose centre is the node's position. It follows one touch and keeps it from nobody.
#pragma once

#include "engine/Node.h"

class Sprite;

class Joystick : public Node {
public:
    enum class State { None, Began, Moved, Ended };
    // `point` is the touch's offset from the centre, at most the radius long; `rad` its angle in [0, 2 pi); `dSq` its
    // squared length before it was shortened. A release reads (0, 0) with `Ended`.
    using PointCallback = std::function<void(Vec2 point, float rad, float dSq, State state)>;
    // Comes before the reading; at `Ended`, `StickPos` still has the last offset.
    using TouchCallback = std::function<void(State state, const Touch& touch)>;

    static std::shared_ptr<Joystick> Create();

    Joystick();

    // Without pictures the stick is invisible.
    void SetBackgroundSprite(std::string_view picture);
    void SetStickSprite(std::string_view picture);
    void SetRadius(float radius) { _radius = radius; }
    float Radius() const { return _radius; }
    // Switching it off releases its touch.
    void Enable(bool enabled);
    bool IsEnable() const { return _enabled; }
    void RegisterUpdatePointCallBack(PointCallback callback) { _onPoint = std::move(callback); }
    void RegisterUpdateToucheCallBack(TouchCallback callback) { _onTouch = std::move(callback); }

    // By itself a visible stick takes a touch that begins within its radius. One that is handed in may begin anywhere;
    // the stick then follows it to its end without more help. A stick that has a touch ignores the others.
    void _OnTouchesBegan(const Touch& touch);
    void _OnTouchesEnded(const Touch& touch);
    std::optional<int> TouchId() const;

    Vec2 StickPos() const { return _point; }
    // Moves the knob, without a reading.
    void SetZero(float x, float y);
    // Forgets the touch and centres the knob, without a reading.
    void Rest();

protected:
    void onExit() override;

private:
    void read(State state, const Touch& touch);

    float _radius = 100;
    bool _enabled = true;
    Vec2 _point;
    std::optional<Touch> _touch;
    Connection _following;
    std::shared_ptr<Sprite> _background;
    std::shared_ptr<Sprite> _knob;
    PointCallback _onPoint;
    TouchCallback _onTouch;
};
