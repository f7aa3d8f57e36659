// The panel of the team chat, which grows out of the chat button: four emotes, and in pairs six phrases above them.
#pragma once

#include "engine/Node.h"

class BattleQuickChat : public Node {
public:
    static std::shared_ptr<BattleQuickChat> Create() { return std::make_shared<BattleQuickChat>(); }

    BattleQuickChat();

    void PopUp();
    // Ignored until the panel is open, and while it closes. The panel removes itself.
    void Close();
    void RegisterCloseCallFunc(std::function<void()> callback) { _onClose = std::move(callback); }

private:
    void _AddBackground();
    void _AddControls();
    void _AddPhrases();
    void _AddEmotes();

    bool _isSingle;
    Size _size;
    std::shared_ptr<Node> _root; // its origin is the panel's center
    std::shared_ptr<Node> _mask; // while the panel is open
    std::function<void()> _onClose;
};
