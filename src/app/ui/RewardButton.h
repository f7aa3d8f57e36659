// A reward that is not yet due, can be claimed (with a halo), or has been received (with a mark).
// Nothing that runs uses it.
#pragma once

#include "engine/Node.h"

class ControlButton;

class RewardButton : public Node {
public:
    enum class STATE { DEFAULT = 0, DONE = 1, RECEIVE = 2 };

    // Without an image it stays an empty node.
    static std::shared_ptr<RewardButton> create(std::string_view image, std::function<void()> callback = {});

    RewardButton(std::string_view image, std::function<void()> callback);

    void setCallback(std::function<void()> callback);
    void setState(STATE state);

private:
    std::shared_ptr<ControlButton> _button;
    std::shared_ptr<Node> _halo;
    std::shared_ptr<Node> _received;
};
