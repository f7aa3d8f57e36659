// The flag that a killer plants where somebody fell, with both names and the killer's count.
#pragma once

#include <string>

#include "game/battle/items/BattleGroundPrefab.h"

class BattleFlagPrefab : public BattleGroundPrefab {
public:
    struct Data {
        int flagId = 0;
        int killNumber = 0;
        int64_t killerId = 0;
        int64_t deadId = 0;
        std::string killerName;
        std::string deadName;
        Vec2 point;
    };

    explicit BattleFlagPrefab(const Data& data);

private:
    void _AddFlag();
    void _AddTexts();

    Data _data;
};
