// The frame of dialogs that stand outside the popup queue: a veil that stops every touch, a panel and a title.
#pragma once

#include "engine/Node.h"

struct LocalText;

class SheetDialog : public Node {
public:
    static constexpr Size PanelSize{712, 502};

    explicit SheetDialog(const LocalText& title);

protected:
    // Holds everything visible. Its origin is the panel's center.
    Node& panel() const { return *_panel; }
    void AddClose(std::function<void()> onTap);
    // Shows the player's gems in the panel's upper right corner, and keeps the number up to date.
    void AddOwnedGems();
    // Beside each other along the panel's lower edge.
    void AddButtons(std::shared_ptr<Node> left, std::shared_ptr<Node> right);

private:
    std::shared_ptr<Node> _panel;
    std::shared_ptr<Node> _card;
};
