// The main menu's buttons, one for each screen that this build has. They stand along the right edge and the purse,
// clear of the move stick, the trigger button and the hub's signs.
#pragma once

#include <map>

#include "engine/Node.h"

class BarrageMenu;
struct MenuEntry;

class MenuButtons : public Node {
public:
    MenuButtons();

    // The comment bar keeps its state while it is hidden.
    void SwitchCommentBar();
    // Opens the bar, or begins the next comment if it is open.
    void typeComment();

private:
    void _Show();
    void _ShowTips();
    void askOnReturn();

    std::shared_ptr<BarrageMenu> _bar;
    std::shared_ptr<Node> _row;
    Weak<Node> _hint; // while it lasts
    bool _isCovered = false;
    std::map<const MenuEntry*, Weak<Node>> _buttons;
};
