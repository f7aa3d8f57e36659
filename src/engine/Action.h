// Something that a node does over time. A value: it can be kept, copied and run on any number of nodes.
// engine/Actions.h makes them.
#pragma once

#include <memory>

class Node;

class Action {
public:
    // What a step works on. Once `stopped` is set, nothing further may happen.
    struct Run {
        Node& node;
        bool stopped = false;
    };

    class Step {
    public:
        virtual ~Step() = default;
        virtual std::unique_ptr<Step> clone() const = 0;
        virtual double duration() const = 0;
        // May be called again after `finish`, to repeat the step.
        virtual void begin(Run& run) = 0;
        // Seconds since `begin`; an easing that overshoots gives times outside the duration.
        virtual void seek(Run& run, double time) = 0;
        virtual void finish(Run& run) = 0;
    };

    explicit Action(std::shared_ptr<const Step> step) : _step(std::move(step)) {}

    double duration() const { return _step->duration(); }
    std::unique_ptr<Step> instantiate() const { return _step->clone(); }

private:
    std::shared_ptr<const Step> _step;
};

// Identifies one run of an action on its node. The id of a run that has ended is ignored.
enum class ActionId : unsigned { None };
