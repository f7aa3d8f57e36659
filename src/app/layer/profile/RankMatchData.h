// The seven tiers of the classic ranked mode. A rank is a dan index: tier x 10 + division.
#pragma once

#include <string>
#include <vector>

struct DanData {
    std::string name;
    int promotionStars = 0;
    int fallRank = 0; // the dan index it falls to
    int maxChallengeIntegral = 0;
    int protectChallengeIntegral = 0;
    int seasonRewardType = 0; // an item type
    int seasonRewardParam = 0;
    int riseStarRank = 0;
    int fallStarRank = 0;
};

namespace RankMatchData {

constexpr int MAXDAN = 71;

struct Tier {
    std::string name;
    std::vector<DanData> divisions;
};

// Builds the table in the present language; until then it is empty.
void init();
const std::vector<Tier>& data();

} // namespace RankMatchData

// Every index from tier 7 up gives the top row; null when there is no such row.
const DanData* getDanDataByDanIndex(int index);
