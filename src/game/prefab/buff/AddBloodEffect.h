// The green number of a heal. It rises from where the brawler stood.
#pragma once

#include "game/esc/BaseElement.h"

class AddBloodEffect : public BaseElement {
public:
    AddBloodEffect() : BaseElement("AddBloodEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    Weak<Node> _number;
};
