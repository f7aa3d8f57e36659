#include "engine/ui/ScrollView.h"

#include "engine/Actions.h"

namespace {
constexpr float WheelStep = 90;
constexpr float WheelTime = 0.15f;
constexpr float PullResistance = 0.4f; // of a drag beyond an end
// Rates of decay, per second.
constexpr float Friction = 3.5f;
constexpr float FrictionBeyondEnd = 40;
constexpr float SpringBack = 14;
constexpr float SpeedSmoothing = 30;
// Points a second.
constexpr float StopSpeed = 12;
constexpr float CatchSpeed = 200;
constexpr float MaxSpeed = 5000;
} // namespace

std::shared_ptr<ScrollView> ScrollView::create(Size viewSize, Direction direction) {
    return std::make_shared<ScrollView>(viewSize, direction);
}

ScrollView::ScrollView(Size viewSize, Direction direction) : ClipRect(viewSize), _direction(direction) {
    _container = addChild(Node::create(viewSize));
    _container->setCascadeOpacity(true);
    setAnimated(true);
    setTouchHandler({.began = [this](const Touch& touch) { return touchBegan(touch); },
                     .moved = [this](const Touch& touch) { touchMoved(touch); },
                     .ended = [this](const Touch&) { touchEnded(); },
                     .cancelled = [this](const Touch&) { touchEnded(); },
                     .wheel = [this](Vec2 location, float steps) { return wheelTurned(location, steps); },
                     .overhears = true});
}

void ScrollView::setContainerSize(Size size) {
    const float before = distance();
    const float pulled = std::max(overshoot(), 0.f);
    _container->setSize(size);
    moveTo(std::min(before, maxDistance() + pulled));
}

void ScrollView::setContent(std::shared_ptr<Node> content, float margin) {
    const bool vertical = _direction == Direction::Vertical;
    const Vec2 ends = vertical ? Vec2{0, margin} : Vec2{margin, 0};
    _container->removeAllChildren();
    const Size line = lineUp({_container->addChild(content)}, _direction, 0, vertical ? width() : height());
    content->setPosition(content->position() + ends);
    setContainerSize({line.width + 2 * ends.x, line.height + 2 * ends.y});
    jumpToTop();
}

void ScrollView::setSize(Size viewSize) {
    const float before = distance();
    ClipRect::setSize(viewSize);
    moveTo(std::clamp(before, 0.f, maxDistance()));
}

Vec2 ScrollView::minOffset() const {
    return _direction == Direction::Vertical ? Vec2{0, height() - _container->height()} : Vec2{-maxDistance(), 0};
}

Vec2 ScrollView::maxOffset() const {
    return minOffset() + (_direction == Direction::Vertical ? Vec2{0, maxDistance()} : Vec2{maxDistance(), 0});
}

void ScrollView::setOffset(Vec2 offset, float duration) {
    scrollTo(_direction == Direction::Vertical ? offset.y - minOffset().y : -offset.x, duration);
}

float ScrollView::distance() const {
    return _direction == Direction::Vertical ? offset().y - minOffset().y : -offset().x;
}

float ScrollView::maxDistance() const {
    const bool vertical = _direction == Direction::Vertical;
    return std::max(0.f, vertical ? _container->height() - height() : _container->width() - width());
}

void ScrollView::scrollTo(float target, float duration) {
    target = std::clamp(target, 0.f, maxDistance());
    _velocity = 0;
    _glide.reset();
    if (duration > 0) {
        _glide = Glide{distance(), target, duration};
    } else {
        moveTo(target);
    }
}

void ScrollView::reveal(const Node& node, float duration) {
    const Vec2 place = _container->toLocal(node.worldBox().center());
    const bool vertical = _direction == Direction::Vertical;
    scrollTo(vertical ? _container->height() - place.y - height() / 2 : place.x - width() / 2, duration);
}

void ScrollView::setTouchEnabled(bool enabled) {
    _touchEnabled = enabled;
    if (!enabled) touchEnded();
}

void ScrollView::moveTo(float target) {
    const Vec2 position = _direction == Direction::Vertical ? Vec2{0, minOffset().y + target} : Vec2{-target, 0};
    if (position == offset()) return;
    _container->setPosition(position);
    scrolled();
    _scrolled.emit();
}

float ScrollView::overshoot() const { return distance() - std::clamp(distance(), 0.f, maxDistance()); }

bool ScrollView::touchBegan(const Touch& touch) {
    if (!_touchEnabled || _touchId || !hit(touch.location)) return false;
    _touchId = touch.id;
    // A touch that stops a fast-moving view isn't a tap on the node that happens to be under it.
    if (std::abs(_velocity) > CatchSpeed && overshoot() == 0) Input::claim(touch, *this);
    _velocity = 0;
    _glide.reset();
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    if (_touchId != touch.id) return;
    // The finger's movement: how much it adds to the distance (x), and how far it went across (y).
    const auto travelFrom = [&](Vec2 from) {
        const Vec2 travel = toLocal(touch.location) - toLocal(from);
        return _direction == Direction::Vertical ? Vec2{travel.y, travel.x} : Vec2{-travel.x, travel.y};
    };
    float step = travelFrom(touch.previous).x;
    if (!_dragging) {
        const Vec2 travel = travelFrom(touch.start);
        if (std::abs(travel.x) <= DragLimit || std::abs(travel.x) < std::abs(travel.y) / 2) return;
        step = travel.x;
        _dragging = true;
        Input::claim(touch, *this);
        _dragChanged.emit(true);
    }
    _draggedThisFrame += step;

    // The distance as the finger has moved it: beyond an end, the view follows only a part of the way.
    const float pulled = distance() - overshoot() + overshoot() / PullResistance + step;
    const float within = std::clamp(pulled, 0.f, maxDistance());
    moveTo(within + (pulled - within) * PullResistance);
}

void ScrollView::touchEnded() {
    _touchId.reset();
    _draggedThisFrame = 0;
    if (std::exchange(_dragging, false)) _dragChanged.emit(false);
}

bool ScrollView::wheelTurned(Vec2 location, float steps) {
    if (!_touchEnabled || maxDistance() == 0 || !hit(location)) return false;
    scrollTo((_glide ? _glide->to : distance()) - steps * WheelStep, WheelTime);
    return true;
}

void ScrollView::animate(float dt) {
    if (dt <= 0) return;
    if (_touchId) {
        const float speed = std::clamp(std::exchange(_draggedThisFrame, 0.f) / dt, -MaxSpeed, MaxSpeed);
        _velocity = std::lerp(speed, _velocity, std::exp(-SpeedSmoothing * dt));
    } else if (_glide) {
        _glide->time += dt;
        const float progress = std::min(1.f, _glide->time / _glide->duration);
        const float end = std::min(_glide->to, maxDistance());
        const float target = progress < 1 ? std::lerp(_glide->from, end, eased(Ease::SineOut, progress)) : end;
        if (progress == 1) _glide.reset();
        moveTo(target);
    } else {
        coast(dt);
    }
}

void ScrollView::coast(float dt) {
    if (_velocity == 0 && overshoot() == 0) return;
    const float friction = overshoot() == 0 ? Friction : FrictionBeyondEnd;
    const float decay = std::exp(-friction * dt);
    const float reached = distance() + _velocity * (1 - decay) / friction;
    _velocity = std::abs(_velocity * decay) > StopSpeed ? _velocity * decay : 0;

    const float within = std::clamp(reached, 0.f, maxDistance());
    const float beyond = (reached - within) * std::exp(-SpringBack * dt);
    moveTo(within + (std::abs(beyond) > 0.5f ? beyond : 0));
}
