// The two props that the local player's brawler has at hand. The battle's props module decides which they are.
#pragma once

#include "engine/Node.h"

class BattlePropsButton;

class BattlePropMenu : public Node {
public:
    // Hidden until `Show`. It places itself.
    static std::shared_ptr<BattlePropMenu> Create();

    BattlePropMenu();

    void Show();
    // Also ends an aim.
    void Hide();
    void SetVisible(bool v) { v ? Show() : Hide(); }

private:
    std::shared_ptr<BattlePropsButton> _AddSlot(Vec2 at, Vec2 cancel, Key key, Key changeKey);
    void _UpdateChange(int types);

    std::shared_ptr<BattlePropsButton> _slotA;
    std::shared_ptr<BattlePropsButton> _slotB;
};
