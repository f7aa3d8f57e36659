// The thirsty bats: a halo around the hero, whose bullets turn red and drain life until the last stack ends.
#pragma once

#include "game/esc/BaseElement.h"

class WitchBuffEffect : public BaseElement {
public:
    static constexpr int BuffId = 700027;

    WitchBuffEffect() : BaseElement("WitchBuffEffect") {}

    void OnStack(const ElementData& data) override;
    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;

    Weak<Node> _topEffect; // the bats in front of the skin
};
