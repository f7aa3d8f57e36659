// The panel in which the players of the first generation's match talk while they wait.
#pragma once

#include "engine/Node.h"

namespace classic {

class PlayerChatLayer : public Node {
public:
    static std::shared_ptr<PlayerChatLayer> Create() { return std::make_shared<PlayerChatLayer>(); }

    PlayerChatLayer();
    ~PlayerChatLayer() override;

    void Show();
    // Slides out and goes.
    void Hide();
};

} // namespace classic
