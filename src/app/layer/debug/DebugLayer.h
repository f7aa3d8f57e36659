// The developers' menu over a first-generation scene, mainly for a match: it switches the language, and has the
// battle server change the local player. BaseScene has it while DEBUG isn't 0.
#pragma once

#include "engine/Node.h"

class DebugEditBox;
class UIButton;

class DebugLayer : public Node {
public:
    DebugLayer();

    void Open();

private:
    void _Close();
    void _Send();
    std::shared_ptr<UIButton> _AddCornerButton(const char* text, void (DebugLayer::*onTap)());

    std::shared_ptr<Node> _menu; // empty while closed
    std::shared_ptr<UIButton> _openButton;
    std::shared_ptr<UIButton> _sendButton;
    std::shared_ptr<DebugEditBox> _exp, _gold, _score;
};
