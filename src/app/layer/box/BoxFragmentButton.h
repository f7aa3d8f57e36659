// The lobby's silver box, which fragments fill.
#pragma once

#include "app/layer/box/BaseOpenButton.h"

class BoxFragmentButton : public BaseOpenButton {
public:
    static std::shared_ptr<BoxFragmentButton> Create() { return std::make_shared<BoxFragmentButton>(); }

    BoxFragmentButton();
};
