// The name over a player or monster of a match. The local player's is green, a teammate's is blue, and a monster's has
// its own font.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class BrawlerName : public OverheadElement {
public:
    BrawlerName() : OverheadElement("BrawlerName") {}

private:
    void _Build() override;
};

class BattleBrawlerName : public OverheadElement {
public:
    BattleBrawlerName() : OverheadElement("BattleBrawlerName") {}

private:
    void _Build() override;
};
