// The swirl in which a monster is born. The monster stands faint and can't be aimed at until shortly before its end.
#pragma once

#include "game/esc/BaseElement.h"

class MonsterCreateEffect : public BaseElement {
public:
    MonsterCreateEffect() : BaseElement("MonsterCreateEffect") {}

    void OnUpdate(float tick, float dt) override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    float _timeLeft = 0;
};
