// What each VIP level brings, a page for each, under the player's own level. It is placed in a host screen by its lower
// left corner.
#pragma once

#include "engine/Node.h"

class UIButton;

class VipPanel : public Node {
public:
    static constexpr Size Extent{1180, 644};

    // Without a level it opens with the player's own.
    explicit VipPanel(int level = 0);

    // Makes the panel visible, on the player's level.
    void show();
    // Ignores what isn't a level from 1 to 7.
    void setShowLevel(int level);

private:
    void showLevel(int level);

    int _level = 0;
    std::shared_ptr<Node> _content;
    std::shared_ptr<UIButton> _left;
    std::shared_ptr<UIButton> _right;
};
