// The ranks of the trophy road: which medal a number of cups has earned.
#pragma once

#include <vector>

struct HonorLevel {
    int lv = 0;
    int exp = 0; // the cups that reach it
    int medal = 0;
    int medalLv = 0;
};

class HonorRankList {
public:
    // Reads the trophy road's configuration.
    HonorRankList();

    // Null for an id that no level has.
    const HonorLevel* Level(int lv) const;
    // The highest level within these cups; null below the first.
    const HonorLevel* LevelByExp(int exp) const;
    // The highest of all; null without a configuration.
    const HonorLevel* Max() const { return _list.empty() ? nullptr : &_list.back(); }

private:
    std::vector<HonorLevel> _list; // lowest first
};

HonorRankList& HonorRankListInstance();
