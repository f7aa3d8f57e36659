// A count in a colored box with its sign and caption: the local player's kills, or the players alive.
#pragma once

#include "engine/Node.h"

class UIBMLabel;

class BattleCounter : public Node {
public:
    struct Look {
        std::string_view icon;
        std::string_view caption; // a text key
        float countX;
        Color fill;
        Color captionColor;
    };
    static constexpr Look Kills{"#ui_kill.png", "killnum", 26, {107, 44, 31}, {228, 132, 112}};
    static constexpr Look Alive{"#ui_alive.png", "alivenum", 25, {16, 97, 174}, {147, 196, 242}};

    explicit BattleCounter(const Look& look);

    void Set(int count);
    int Get() const { return _count; }

private:
    std::shared_ptr<UIBMLabel> _label;
    int _count = 0;
};
