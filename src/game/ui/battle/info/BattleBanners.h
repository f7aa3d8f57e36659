// The announcements of a match of either generation, one after the other.
#pragma once

#include <deque>
#include <string>

#include "engine/Node.h"
#include "game/ui/battle/BattleWidgets.h"

class BattleBanners : public Node {
public:
    BattleBanners();

    // A node that the caller has filled; `effect` is the path of the sound that comes with it, or empty.
    void showSystemMessage(std::shared_ptr<Node> message, std::string effect = {});
    // Announces a player's kills within a few seconds. The sounds lie in `soundFolder`.
    void ShowCombo(const std::string& userName, int comboNumber, std::string_view soundFolder);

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
