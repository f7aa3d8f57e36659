// Whom the dead player watches, with the way to the next player and back out.
#pragma once

#include "app/layer/fight/FightInfoPart.h"

class UILanguageLabel;

namespace classic {

class FightInfoObserve : public FightInfoPart {
public:
    explicit FightInfoObserve(std::function<void()> onExit);

    void enterPhase(Phase phase) override;
    void enterObserve() override;
    void changeObserveInfo();

private:
    void addSwitch(std::string_view picture, Vec2 at, Key key, void (*change)());

    std::shared_ptr<Node> _observe_bg;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<Node> _exit_btn;
};

} // namespace classic
