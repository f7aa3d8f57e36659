// The puff in which a monster dies. Its end is what takes the monster off the map.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerDeadEffect : public BaseElement {
public:
    BrawlerDeadEffect() : BaseElement("BrawlerDeadEffect") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnDeadCallBack();
};
