// The badge of a player's rank, placed by its center.
#pragma once

#include "engine/Sprite.h"

class Label;

class RankIcon : public Sprite {
public:
    static std::shared_ptr<RankIcon> create(int tierCode = 11);

    explicit RankIcon(int tierCode);

    // The tens digit is the tier, 1 to 7; the units digit the division, from 1 ("V") to 5 ("I"). Tier 7 has none.
    void setLevel(int tierCode);

private:
    std::shared_ptr<Label> _division;
};
