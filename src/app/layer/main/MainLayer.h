// The root page of the first generation's lobby, `classic::MainScene`.
#pragma once

#include "game/ui/main/StackView.h"

namespace classic {

class MainLayer : public StackView {
public:
    MainLayer();

    void Show() override;
};

} // namespace classic
