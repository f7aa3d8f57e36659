// A row of offered abilities, dealt as cards around the node's origin. Their buttons are named "card0", "card1" ...
#pragma once

#include <optional>

#include "engine/Node.h"
#include "game/ui/game/DungeonViewArgs.h"

class UIButton;

class GrowUpCards : public Node {
public:
    // Seconds after which a choice that the server hasn't answered may be made again.
    static constexpr float AnswerPatience = 3;

    GrowUpCards(const GrowUpOffers& offers, std::function<void(int index)> onTap);

    // Lights one card and dims the others; without an index, all look alike.
    void Highlight(std::optional<int> index);
    void SetEnabled(bool enabled);

private:
    struct Card {
        std::shared_ptr<Node> node;
        std::shared_ptr<Node> glow;
        std::shared_ptr<UIButton> button;
    };

    std::vector<Card> _cards;
};
