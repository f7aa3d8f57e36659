// The invincible brawler: a burst and a title at first, then a see-through figure.
#pragma once

#include "game/esc/BaseElement.h"

class GodBuffEffect : public BaseElement {
public:
    static constexpr int BuffId = 700021;

    GodBuffEffect() : BaseElement("GodBuffEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _AddTitle();
    void _SetFigureOpacity(int opacity);
};
