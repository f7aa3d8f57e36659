// The mark where an air drop will land. It is drawn always: the player may come from afar.
#pragma once

#include "game/battle/items/BattleBaseItem.h"

class BattleAirTip : public BattleBaseItem {
public:
    explicit BattleAirTip(const GroundItem& data);

    void Destroy() override;
};
