// The serious punches: the hero sparkles, and the glove is in its yellow form.
#pragma once

#include "game/esc/BaseElement.h"

class OnePunchBuffEffect : public BaseElement {
public:
    static constexpr int BuffId = 1000401;

    OnePunchBuffEffect() : BaseElement("OnePunchBuffEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
