// The swirl in which a monster is born. Until shortly before its end, the monster is faint and can't be aimed at.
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
