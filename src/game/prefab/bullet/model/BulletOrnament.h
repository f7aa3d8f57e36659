// An element that accompanies a bullet and hits nothing: a warning, a trail, a thrown object. It gets no updates, and
// draws on the prefab root, so that its picture doesn't move with the bullet.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/esc/components/Movement.h"

class BulletOrnament : public BaseElement {
protected:
    static constexpr float UpdatesPerSecond = 60;

    using BaseElement::BaseElement;

    virtual void OnJoin() = 0;

    Vec2 BulletPoint() const { return Owner().Get<component::Point>()->Get(); }
    // 0 for a bullet that doesn't fly.
    float BulletRad() const;

    // Puts the picture on the prefab root, until the element leaves.
    void SetEffect(std::shared_ptr<Node> effect, Vec2 at, int z);
    // Puts it on the ground at the bullet's point, under what stands there.
    void SetGroundEffect(std::shared_ptr<Node> effect);
    void MoveEffectToBullet();

    // At once if `delay` isn't above 0.
    void RunAfter(float delay, std::function<void()> callFunc);
    // Leaves the slot in the update after that many.
    void LeaveAfter(int updates);
    void Leave();

private:
    void AddElementCompoent(component::Element& elementC) final;
    void _OnExit() final;

    std::shared_ptr<Node> _effect;
};
