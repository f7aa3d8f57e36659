// The base of the rescue circles of both modes. Around a downed hero it puts a picture with a ring, which fills during
// a rescue, and a body that touches the triggers of other heroes.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/prefab/body/BodyDefined.h"

class Body;
class ProgressRing;

class RescueArea : public BaseElement {
public:
    void OnUpdate(float tick, float dt) override;

protected:
    using BaseElement::BaseElement;

    // The names of the pictures begin with `mode`.
    void _AddArea(std::string_view mode);
    void _RemoveArea();
    void _ShowTreatment(bool isRunning, float duration);
    // Called only for heroes.
    virtual void _OnContactArea(BodyDefined::CollisionTypes type, ::Entity& rescuer) = 0;

    // They exist while the hero is down.
    Weak<Node> _area;
    Weak<ProgressRing> _ring;
    Weak<Body> _areaBody;
};
