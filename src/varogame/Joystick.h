// A virtual stick whose center is the node's position. It follows one touch, which other nodes may take as well.
#pragma once

#include "engine/Node.h"

class Sprite;

class Joystick : public Node {
public:
    enum class State { None, Began, Moved, Ended };
    // `point` is the touch's offset from the center, at most the radius long; `rad` its angle in [0, 2 pi); `dSq` its
    // squared length before it was shortened. A release gives (0, 0) with `Ended`.
    using PointCallback = std::function<void(Vec2 point, float rad, float dSq, State state)>;
    // Called before the `PointCallback`; at `Ended`, `StickPos` still has the last offset.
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

    // A visible stick takes touches that begin within its radius by itself. A touch that is handed in here may begin
    // anywhere; the stick then follows it to its end. A stick that has a touch ignores the others.
    void _OnTouchesBegan(const Touch& touch);
    void _OnTouchesEnded(const Touch& touch);
    std::optional<int> TouchId() const;

    Vec2 StickPos() const { return _point; }
    // Moves the knob, without a callback.
    void SetZero(float x, float y);
    // Forgets the touch and centers the knob, without a callback.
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
