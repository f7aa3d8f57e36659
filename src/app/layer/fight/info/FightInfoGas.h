// How long it takes until the gas closes in.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class UILanguageLabel;
struct SHOW_GAS_CUTDOWN;

namespace classic {

class FightInfoGas : public FightInfoPart {
public:
    FightInfoGas();

private:
    void receiveShowGasCountDown(const SHOW_GAS_CUTDOWN& gas);
    void receiveHideGasCountDown();
    void showSeconds();

    std::shared_ptr<Node> _gas_bg;
    std::shared_ptr<UILanguageLabel> _gas_label;
    int _seconds = 0;
    ActionId _timer{};
};

} // namespace classic
