// The watched player's name, with buttons to switch players and to leave. Placed at the middle of the screen's width.
#pragma once

#include "engine/Node.h"

namespace classic {

class ObserveBar;
class Player;

class SpectateMenu : public Node {
public:
    static std::shared_ptr<SpectateMenu> Create() { return std::make_shared<SpectateMenu>(); }

    SpectateMenu();

    void RegisterExitHandler(std::function<void()> onExit) { _onExit = std::move(onExit); }
    void UpdateName(const Player& player);
    void HideChange();
    void ShowChange();

private:
    std::shared_ptr<ObserveBar> _bar;
    std::string _shownName;
    std::function<void()> _onExit;
};

} // namespace classic
