// The flash of a revived dungeon player, who then stays translucent for as long as the protection lasts.
#pragma once

#include "game/esc/BaseElement.h"

class RespawnEffect : public BaseElement {
public:
    RespawnEffect() : BaseElement("RespawnEffect") {}

    void _OnFinish() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
};
