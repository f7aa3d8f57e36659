// An entry of the battle camp: a hero, a parachute, or a stack of flags or props. Its cell watches what can change.
#pragma once

#include <memory>
#include <string>

#include "varogame/Property.h"

struct BattleCaItemData {
    // The type and id of the entry that announces heroes to come.
    static constexpr int ComingSoon = 99999;

    bool isComingSoon() const { return goodsId == ComingSoon; }

    int goodsType = 0; // an ItemType
    int goodsId = 0;
    int level = 1; // rarity, 1 to 5
    std::string name;
    bool haveAni = false;
    Property<int> number = 1;
    Property<bool> isUsing;
    Property<bool> isOwn;    // used only for heroes: nothing else is listed before it is owned
    Property<bool> isSelect; // selected when its list was opened
};

using BattleCaItem = std::shared_ptr<BattleCaItemData>;
