// The bar in which a player types bullet comments, with the switch that hides them. It places itself along the lower
// edge of a full-screen parent.
#pragma once

#include "engine/ui/EditBox.h"

class UIButton;

class BarrageMenu : public Node {
public:
    static constexpr size_t LongestText = 32;

    static std::shared_ptr<BarrageMenu> Create() { return std::make_shared<BarrageMenu>(); }

    BarrageMenu();

    // Until the player types here, letter keys control the scene behind the bar.
    void beginTyping() { _input->beginEditing(); }
    // Affects only the switch.
    void setEnabled(bool enabled);

private:
    void _AddInput(Node& root);
    void _AddSwitch(Node& root);
    void _ShowSwitch(bool isOn);
    void _Send();

    std::shared_ptr<EditBox> _input;
    std::shared_ptr<UIButton> _on, _off;
};
