// The lobby's gold box, which cups fill.
#pragma once

#include "app/layer/box/BaseOpenButton.h"

class BoxCupsButton : public BaseOpenButton {
public:
    static std::shared_ptr<BoxCupsButton> Create() { return std::make_shared<BoxCupsButton>(); }

    BoxCupsButton();
};
