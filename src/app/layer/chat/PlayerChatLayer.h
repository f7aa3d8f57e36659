// The panel in which the players of the first generation's match talk while they wait. It slides in from the left.
#pragma once

#include "engine/Node.h"

class EditBox;

namespace classic {

class PlayerChatTableView;

class PlayerChatLayer : public Node {
public:
    static std::shared_ptr<PlayerChatLayer> Create() { return std::make_shared<PlayerChatLayer>(); }

    PlayerChatLayer();
    ~PlayerChatLayer() override;

    // `Show` and `Hide` do nothing while the panel slides.
    void Show();
    // Slides the panel out and removes it.
    void Hide();

private:
    void _AddGround();
    void _AddInput(Node& column);
    void _OnClose();
    void _OnSend();
    void _OnQuickChat(Vec2 above);

    bool _runing = false;
    std::shared_ptr<PlayerChatTableView> _view;
    std::shared_ptr<EditBox> _inputBox;
};

} // namespace classic
