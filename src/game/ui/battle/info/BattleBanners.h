// The announcements of a battle, one after the other. Each is a node that the caller has filled.
#pragma once

#include <deque>
#include <string>

#include "engine/Node.h"
#include "game/ui/battle/BattleWidgets.h"

class BattleBanners : public Node {
public:
    BattleBanners();

    // `effect` is the path of the sound that comes with it, or empty.
    void showSystemMessage(std::shared_ptr<Node> message, std::string effect = {});

private:
    struct Message {
        std::shared_ptr<Node> node;
        std::string effect;
    };

    void _PlayNext();

    BattleWidgets::Banner _background;
    std::deque<Message> _messages;
    bool _isPlaySystemMessage = false;
};
