// The puff of smoke when a monster dies. When it ends, the monster is removed from the map.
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
