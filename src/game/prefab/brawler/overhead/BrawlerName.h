// The name over a dungeon brawler: the own one green, a team mate's blue, a monster's in its own font.
#pragma once

#include "game/prefab/brawler/overhead/OverheadElement.h"

class BrawlerName : public OverheadElement {
public:
    BrawlerName() : OverheadElement("BrawlerName") {}

private:
    void _Build(BrawlerData& brawler) override;
};
