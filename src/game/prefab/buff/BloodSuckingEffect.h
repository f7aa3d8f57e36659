// The life-steal orb, which flies from a hit to the shooter and there dispatches event::BloodSuckingEffect. It is only
// a picture: the server does the healing.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Movement.h"

class Sprite;

class BloodSuckingEffect : public BasePrefab {
public:
    static std::shared_ptr<BloodSuckingEffect> Create() { return std::make_shared<BloodSuckingEffect>(); }
    BloodSuckingEffect();

    void SetPoint(Vec2 point);
    void SetTarget(int64_t userId, Ref<component::Point> pointC);
    void OnUpdate(float tick, float dt) override;

private:
    void _OnRepeat();
    void _OnNear();
    void _OnFinish();

    std::shared_ptr<Sprite> _sprite;
    int64_t _userId = 0;
};
