// A small map on the battle's debug panel, on which every item that lies on the ground is marked on demand.
#pragma once

#include "engine/Node.h"

class BattleDebugMiniMap : public Node {
public:
    static constexpr float Side = 200;

    static std::shared_ptr<BattleDebugMiniMap> Create() { return std::make_shared<BattleDebugMiniMap>(); }

    BattleDebugMiniMap();

    // Over the earlier marks, which stay.
    void _AddAllItems();
};
