// The hair dryer's wind shield: a turning ring around the hero, whose walls stop the monsters' bullets.
#pragma once

#include "game/esc/BaseElement.h"

class BaseDynamicBody;

class ShieldBuffEffect : public BaseElement {
public:
    static constexpr int BuffId = 1000201;

    ShieldBuffEffect() : BaseElement("ShieldBuffEffect") {}

    void OnUpdate(float tick, float dt) override;
    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;
    void _AddDecoration();

    std::vector<std::shared_ptr<BaseDynamicBody>> _bodys;
};
