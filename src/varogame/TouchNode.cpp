#include "varogame/TouchNode.h"

std::shared_ptr<TouchNode> TouchNode::create(Size size) { return std::make_shared<TouchNode>(size); }

TouchNode::TouchNode(Size size) {
    Node::setSize(size);
    setSwallowTouches(false);
}

void TouchNode::setSwallowTouches(bool swallow) {
    const auto began = [this](const Touch& touch) {
        if (!_enabled || !onTouchBegan(touch)) return false;
        _moveSpace = 0;
        report(Events::Began, touch);
        return true;
    };
    setTouchHandler({.began = began,
                     .moved = [this](const Touch& touch) { report(Events::Moved, touch); },
                     .ended = [this](const Touch& touch) { report(Events::Ended, touch); },
                     .cancelled = [this](const Touch& touch) { report(Events::Cancelled, touch); },
                     .wheel = [this, swallow](Vec2 at, float) { return swallow && _enabled && covers(at); },
                     .swallow = swallow});
}

void TouchNode::report(Events phase, const Touch& touch) {
    _moveSpace = std::max(_moveSpace, touch.location.distanceTo(touch.start));
    if (const auto handler = _handler) handler(phase, touch);
}
