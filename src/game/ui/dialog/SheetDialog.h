// The frame of dialogs that stand outside the popup queue: a veil that keeps every touch, a panel and a title.
#pragma once

#include "engine/Node.h"

struct LocalText;

class SheetDialog : public Node {
public:
    static constexpr Size PanelSize{712, 502};

    explicit SheetDialog(const LocalText& title);

protected:
    // Everything that is seen. Its origin is the panel's centre.
    Node& panel() const { return *_panel; }
    void AddClose(std::function<void()> onTap);
    // The player's gems, which it follows, in the panel's upper right corner.
    void AddOwnedGems();
    // Beside each other along the panel's lower edge.
    void AddButtons(std::shared_ptr<Node> left, std::shared_ptr<Node> right);

private:
    std::shared_ptr<Node> _panel;
    std::shared_ptr<Node> _card;
};
