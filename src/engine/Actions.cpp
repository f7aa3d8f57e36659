#include "engine/Actions.h"

#include <limits>

#include "engine/Node.h"

namespace {
using Run = Action::Run;
using Step = Action::Step;
using Apply = std::function<void(float progress)>;

constexpr double Rounding = 1e-5;

// Changes a node over a time. `prepare` runs when the action begins, and returns what applies each progress.
class Tween : public Step {
public:
    Tween(double duration, std::function<Apply(Node&)> prepare)
        : _duration(duration > 0 ? duration : 0), _prepare(std::move(prepare)) {}

    std::unique_ptr<Step> clone() const override { return std::make_unique<Tween>(*this); }
    double duration() const override { return _duration; }
    void begin(Run& run) override { _apply = _prepare(run.node); }
    void seek(Run&, double time) override { _apply(_duration > 0 ? static_cast<float>(time / _duration) : 1); }
    void finish(Run&) override { _apply(1); }

private:
    double _duration;
    std::function<Apply(Node&)> _prepare;
    Apply _apply;
};

class Instant : public Step {
public:
    explicit Instant(std::function<void(Node&)> effect) : _effect(std::move(effect)) {}

    std::unique_ptr<Step> clone() const override { return std::make_unique<Instant>(*this); }
    double duration() const override { return 0; }
    void begin(Run&) override {}
    void seek(Run&, double) override {}
    void finish(Run& run) override { _effect(run.node); }

private:
    std::function<void(Node&)> _effect;
};

std::vector<std::unique_ptr<Step>> instantiateAll(const std::vector<Action>& actions) {
    std::vector<std::unique_ptr<Step>> steps;
    steps.reserve(actions.size());
    for (const Action& action : actions) steps.push_back(action.instantiate());
    return steps;
}

class Sequence : public Step {
public:
    explicit Sequence(std::vector<Action> actions) : _actions(std::move(actions)) {
        for (const Action& action : _actions) _duration += action.duration();
    }

    std::unique_ptr<Step> clone() const override { return std::make_unique<Sequence>(_actions); }
    double duration() const override { return _duration; }

    void begin(Run& run) override {
        if (_steps.empty()) _steps = instantiateAll(_actions);
        _current = 0;
        _currentStart = 0;
        if (!_steps.empty()) _steps[0]->begin(run);
    }

    void seek(Run& run, double time) override {
        // An easing that overshoots gives times past the end. They go to the last step, which only `finish` ends.
        while (isGoing(run) && currentEnd() <= time + Rounding && currentEnd() + Rounding < _duration) next(run);
        if (isGoing(run)) _steps[_current]->seek(run, time - _currentStart);
    }

    void finish(Run& run) override {
        while (isGoing(run)) next(run);
    }

private:
    bool isGoing(const Run& run) const { return !run.stopped && _current < _steps.size(); }
    double currentEnd() const { return _currentStart + _steps[_current]->duration(); }

    void next(Run& run) {
        _currentStart = currentEnd();
        _steps[_current++]->finish(run);
        if (isGoing(run)) _steps[_current]->begin(run);
    }

    std::vector<Action> _actions;
    std::vector<std::unique_ptr<Step>> _steps;
    double _duration = 0;
    size_t _current = 0;
    double _currentStart = 0;
};

class Parallel : public Step {
public:
    explicit Parallel(std::vector<Action> actions) : _actions(std::move(actions)) {
        for (const Action& action : _actions) _duration = std::max(_duration, action.duration());
    }

    std::unique_ptr<Step> clone() const override { return std::make_unique<Parallel>(_actions); }
    double duration() const override { return _duration; }

    void begin(Run& run) override {
        _steps = instantiateAll(_actions);
        for (const auto& step : _steps) step->begin(run);
    }

    void seek(Run& run, double time) override {
        for (auto& step : _steps) {
            if (!step || run.stopped) continue;
            if (step->duration() <= time + Rounding && step->duration() < _duration) {
                std::exchange(step, nullptr)->finish(run);
            } else {
                step->seek(run, time);
            }
        }
    }

    void finish(Run& run) override {
        for (const auto& step : _steps) {
            if (step && !run.stopped) step->finish(run);
        }
    }

private:
    std::vector<Action> _actions;
    std::vector<std::unique_ptr<Step>> _steps; // null once finished
    double _duration = 0;
};

class Repeat : public Step {
public:
    static constexpr double Endless = std::numeric_limits<double>::infinity();

    Repeat(Action action, double times) : _action(std::move(action)), _times(times) {}

    std::unique_ptr<Step> clone() const override { return std::make_unique<Repeat>(_action, _times); }
    double duration() const override { return _times == Endless ? Endless : _action.duration() * _times; }

    void begin(Run& run) override {
        _step = _action.instantiate();
        _done = 0;
        _step->begin(run);
    }

    void seek(Run& run, double time) override {
        const double period = _step->duration();
        if (period == Endless) return _step->seek(run, time);
        // An action that takes no time is repeated once a frame.
        if (period < Rounding) return next(run);
        while (!run.stopped && _done + 1 < _times && (_done + 1) * period <= time + Rounding) next(run);
        if (!run.stopped) _step->seek(run, time - _done * period);
    }

    void finish(Run& run) override {
        while (!run.stopped && _done < _times) next(run);
    }

private:
    void next(Run& run) {
        _step->finish(run);
        if (++_done < _times && !run.stopped) _step->begin(run);
    }

    Action _action;
    double _times;
    std::unique_ptr<Step> _step;
    double _done = 0;
};

class Eased : public Step {
public:
    Eased(Ease easing, std::unique_ptr<Step> step) : _easing(easing), _step(std::move(step)) {}

    std::unique_ptr<Step> clone() const override { return std::make_unique<Eased>(_easing, _step->clone()); }
    double duration() const override { return _step->duration(); }
    void begin(Run& run) override { _step->begin(run); }
    void finish(Run& run) override { _step->finish(run); }

    void seek(Run& run, double time) override {
        const double whole = duration();
        const bool bends = whole > 0 && std::isfinite(whole);
        _step->seek(run, bends ? whole * eased(_easing, static_cast<float>(time / whole)) : time);
    }

private:
    Ease _easing;
    std::unique_ptr<Step> _step;
};

template <class Kind, class... Args>
Action make(Args&&... args) {
    return Action(std::make_shared<Kind>(std::forward<Args>(args)...));
}

float mix(float from, float to, float t) { return t == 1 ? to : from + (to - from) * t; }

uint8_t mixByte(int from, int to, float t) {
    return static_cast<uint8_t>(std::clamp(std::lround(mix(from, to, t)), 0L, 255L));
}

Vec2 bezier(Vec2 control1, Vec2 control2, Vec2 end, float t) {
    const float u = 1 - t;
    return control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + end * (t * t * t);
}

// Moves the node by the changes of `offsetAt`, so that other moves add up with it.
template <class Path>
Apply follow(Node& node, Path offsetAt) {
    return [&node, offsetAt, start = node.position(), placed = node.position()](float t) mutable {
        start += node.position() - placed;
        node.setPosition(placed = start + offsetAt(t));
    };
}

Apply scaling(Node& node, float x, float y) {
    return [&node, x, y, fromX = node.scaleX(), fromY = node.scaleY()](float t) {
        node.setScale(mix(fromX, x, t), mix(fromY, y, t));
    };
}

Apply turning(Node& node, float from, float to) {
    return [&node, from, to](float t) { node.setRotation(mix(from, to, t)); };
}

float bounceOut(float t) {
    constexpr float Pull = 7.5625f;
    constexpr float Span = 2.75f;
    const auto hop = [t](float middle, float lowest) { return Pull * (t - middle) * (t - middle) + lowest; };
    if (t < 1 / Span) return hop(0, 0);
    if (t < 2 / Span) return hop(1.5f / Span, 0.75f);
    if (t < 2.5f / Span) return hop(2.25f / Span, 0.9375f);
    return hop(2.625f / Span, 0.984375f);
}
} // namespace

float eased(Ease ease, float t) {
    constexpr float Overshoot = 1.70158f;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::BackIn:
            return t * t * ((Overshoot + 1) * t - Overshoot);
        case Ease::BackOut:
            return 1 - eased(Ease::BackIn, 1 - t);
        case Ease::SineIn:
            return 1 - std::cos(t * Pi / 2);
        case Ease::SineOut:
            return std::sin(t * Pi / 2);
        case Ease::SineInOut:
            return (1 - std::cos(t * Pi)) / 2;
        case Ease::QuadraticIn:
            return t * t;
        case Ease::QuadraticOut:
            return t * (2 - t);
        case Ease::CubicOut:
            return 1 - (1 - t) * (1 - t) * (1 - t);
        case Ease::QuinticIn:
            return t * t * t * t * t;
        case Ease::ExponentialOut:
            return t >= 1 ? 1 : 1 - std::exp2(-10 * t);
        case Ease::BounceOut:
            return bounceOut(t);
    }
    return t;
}

namespace Actions {
Action moveTo(float duration, Vec2 position) {
    return make<Tween>(duration, [position](Node& node) -> Apply {
        return [&node, position, from = node.position()](float t) {
            node.setPosition({mix(from.x, position.x, t), mix(from.y, position.y, t)});
        };
    });
}

Action moveBy(float duration, Vec2 offset) {
    return make<Tween>(duration,
                       [offset](Node& node) { return follow(node, [offset](float t) { return offset * t; }); });
}

Action bezierTo(float duration, Vec2 control1, Vec2 control2, Vec2 end) {
    return make<Tween>(duration, [=](Node& node) {
        const Vec2 from = node.position();
        return follow(node, [=](float t) { return bezier(control1 - from, control2 - from, end - from, t); });
    });
}

Action bezierBy(float duration, Vec2 control1, Vec2 control2, Vec2 end) {
    return make<Tween>(duration, [=](Node& node) {
        return follow(node, [=](float t) { return bezier(control1, control2, end, t); });
    });
}

Action scaleTo(float duration, float scale) { return scaleTo(duration, scale, scale); }

Action scaleTo(float duration, float x, float y) {
    return make<Tween>(duration, [x, y](Node& node) { return scaling(node, x, y); });
}

Action rotateTo(float duration, float degrees) {
    return make<Tween>(duration, [degrees](Node& node) {
        const float way = std::remainder(degrees - node.rotation(), 360.f);
        return turning(node, degrees - (way == -180 ? 180 : way), degrees);
    });
}

Action rotateBy(float duration, float degrees) {
    return make<Tween>(duration,
                       [degrees](Node& node) { return turning(node, node.rotation(), node.rotation() + degrees); });
}

Action skewTo(float duration, float degreesX) {
    return make<Tween>(duration, [degreesX](Node& node) -> Apply {
        return [&node, degreesX, from = node.skewX()](float t) { node.setSkewX(mix(from, degreesX, t)); };
    });
}

Action fadeTo(float duration, int opacity) {
    return make<Tween>(duration, [opacity](Node& node) -> Apply {
        return [&node, opacity, from = node.opacity()](float t) { node.setOpacity(mixByte(from, opacity, t)); };
    });
}

Action fadeIn(float duration) { return fadeTo(duration, 255); }

Action fadeOut(float duration) { return fadeTo(duration, 0); }

Action tintTo(float duration, Color color) {
    return make<Tween>(duration, [color](Node& node) -> Apply {
        return [&node, color, from = node.color()](float t) {
            node.setColor({mixByte(from.r, color.r, t), mixByte(from.g, color.g, t), mixByte(from.b, color.b, t)});
        };
    });
}

Action delay(float duration) {
    return make<Tween>(duration, [](Node&) -> Apply { return [](float) {}; });
}

Action tween(float duration, std::function<void(Node&, float)> apply) {
    return make<Tween>(duration, [apply = std::move(apply)](Node& node) -> Apply {
        return [&node, apply](float t) { apply(node, t); };
    });
}

Action call(std::function<void()> callback) {
    return callWith([callback = std::move(callback)](Node&) {
        if (callback) callback();
    });
}

Action callWith(std::function<void(Node&)> callback) { return make<Instant>(std::move(callback)); }

Action show() {
    return callWith([](Node& node) { node.setVisible(true); });
}

Action hide() {
    return callWith([](Node& node) { node.setVisible(false); });
}

Action place(Vec2 position) {
    return callWith([position](Node& node) { node.setPosition(position); });
}

Action removeSelf() {
    return callWith([](Node& node) { node.removeFromParent(); });
}

Action sequence(std::vector<Action> actions) { return make<Sequence>(std::move(actions)); }

Action parallel(std::vector<Action> actions) { return make<Parallel>(std::move(actions)); }

Action repeat(Action action, int times) { return times > 0 ? make<Repeat>(std::move(action), times) : delay(0); }

Action forever(Action action) { return make<Repeat>(std::move(action), Repeat::Endless); }

Action ease(Ease easing, Action action) { return make<Eased>(easing, action.instantiate()); }
} // namespace Actions
