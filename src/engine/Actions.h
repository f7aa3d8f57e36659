// The actions and easings. Times are seconds, rotations degrees clockwise.
//
//     using namespace Actions;
//     node->runAction(sequence({ease(Ease::BackOut, scaleTo(0.2, 1)), delay(1), fadeOut(0.3), removeSelf()}));
#pragma once

#include <functional>
#include <vector>

#include "engine/Action.h"
#include "engine/Color.h"
#include "engine/Geometry.h"

enum class Ease {
    Linear,
    BackIn,
    BackOut,
    SineIn,
    SineOut,
    SineInOut,
    QuadraticIn,
    QuadraticOut,
    CubicOut,
    QuinticIn,
    ExponentialOut,
    BounceOut,
};

// The eased progress after the share `t` of the time.
float eased(Ease ease, float t);

namespace Actions {
Action moveTo(float duration, Vec2 position);
// Adds to other moves of the node at the same time.
Action moveBy(float duration, Vec2 offset);
Action bezierTo(float duration, Vec2 control1, Vec2 control2, Vec2 end);
// All three points are relative to the start.
Action bezierBy(float duration, Vec2 control1, Vec2 control2, Vec2 end);
Action scaleTo(float duration, float scale);
Action scaleTo(float duration, float x, float y);
// Takes the short way; half a turn goes clockwise.
Action rotateTo(float duration, float degrees);
Action rotateBy(float duration, float degrees);
Action skewTo(float duration, float degreesX);
Action fadeTo(float duration, int opacity);
Action fadeIn(float duration);
Action fadeOut(float duration);
Action tintTo(float duration, Color color);
Action delay(float duration);
// Calls `apply` with the progress from 0 to 1, for changes that have no action of their own.
Action tween(float duration, std::function<void(Node&, float progress)> apply);

// The callback may remove the node or replace the scene.
Action call(std::function<void()> callback);
Action callWith(std::function<void(Node&)> callback);
Action show();
Action hide();
Action place(Vec2 position);
Action removeSelf();

Action sequence(std::vector<Action> actions);
// Ends when its longest member ends.
Action parallel(std::vector<Action> actions);
Action repeat(Action action, int times);
Action forever(Action action);
// Eases one action, or a whole sequence as one.
Action ease(Ease easing, Action action);
} // namespace Actions
