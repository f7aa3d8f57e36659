// The dungeon wheel's part of the page: its hub, the draw buttons, the gift boxes and the rules.
#pragma once

#include "engine/Node.h"

class LuckDrawTotalBoxLayer;

class LuckDrawLayer : public Node {
public:
    static std::shared_ptr<LuckDrawLayer> Create() { return std::make_shared<LuckDrawLayer>(); }

    LuckDrawLayer();

    LuckDrawTotalBoxLayer& boxes() const { return *_boxes; }

private:
    void addNote(Node& column);

    std::shared_ptr<LuckDrawTotalBoxLayer> _boxes;
};
