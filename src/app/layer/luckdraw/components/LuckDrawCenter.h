// The hub over the middle of the dungeon wheel: the luck value as a number and a gauge that fills from below, and the
// wheel's level.
#pragma once

#include "engine/Node.h"

class ProgressBar;
class UINumbericalLabel;

class LuckDrawCenter : public Node {
public:
    LuckDrawCenter();

private:
    void reloadLuckRatio();
    void addTitle();
    void addLevel();

    std::shared_ptr<ProgressBar> _gauge;
    std::shared_ptr<Node> _fullLuck;
    std::shared_ptr<UINumbericalLabel> _number;
};
