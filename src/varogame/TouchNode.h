// An invisible touch area that reports the phases of a touch. Placed by its lower-left corner.
#pragma once

#include "engine/Node.h"

class TouchNode : public Node {
public:
    using Events = TouchPhase;
    using Handler = std::function<void(Events, const Touch&)>;

    static std::shared_ptr<TouchNode> create(Size size);

    explicit TouchNode(Size size);

    void registerTouchHandler(Handler handler) { _handler = std::move(handler); }
    // A `TouchNode` lets touches through unless told otherwise; a `TouchLayer` swallows them.
    void setSwallowTouches(bool swallow);
    void setTouchEnabled(bool enabled) { _enabled = enabled; }
    // The farthest that the latest touch has been from where it began, in points.
    float moveSpace() const { return _moveSpace; }

protected:
    // True takes the touch; false leaves it to the nodes below.
    virtual bool onTouchBegan(const Touch& touch) { return covers(touch.location); }
    virtual bool covers(Vec2 world) const { return hit(world); }

private:
    void report(Events phase, const Touch& touch);

    Handler _handler;
    bool _enabled = true;
    float _moveSpace = 0;
};
