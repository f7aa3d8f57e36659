// Names the player whom the dead local player watches, with buttons to the next player and to the exit.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

namespace classic {

class ObserveBar;

class FightInfoObserve : public FightInfoPart {
public:
    explicit FightInfoObserve(std::function<void()> onExit);

    void enterPhase(Phase phase) override;
    void enterObserve() override;
    void changeObserveInfo();

private:
    std::shared_ptr<ObserveBar> _observe_bg;
    std::shared_ptr<Node> _exit_btn;
};

} // namespace classic
