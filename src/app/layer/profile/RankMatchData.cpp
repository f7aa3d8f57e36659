#include "app/layer/profile/RankMatchData.h"

#include "app/i18n/i18n.h"
#include "engine/Modules.h"
#include "game/Enums.h"

namespace {

struct TierValues {
    std::string_view key;
    int promotionStars, maxChallenge, protectChallenge, seasonReward, riseStarRank, fallStarRank;
    std::array<int, 5> fallRanks;
};

constexpr TierValues Tiers[] = {
    {"rank_heroic_brass", 3, 100, 40, 80, 12, 20, {11, 12, 13, 12, 13}},
    {"rank_unyielding_silver", 3, 100, 40, 120, 10, 20, {21, 22, 21, 22, 23}},
    {"rank_glory_gold", 4, 200, 80, 220, 8, 20, {34, 35, 35, 35, 35}},
    {"rank_precious_gold", 4, 300, 120, 400, 6, 16, {32, 33, 33, 34, 34}},
    {"rank_resplendent_diamond", 5, 300, 120, 500, 5, 14, {45, 31, 31, 31, 32}},
    {"rank_supermaster", 5, 400, 160, 600, 4, 11, {44, 44, 44, 45, 45}},
    {"rank_strongest_king", 0, 400, 160, 800, 2, 9, {43}},
};
constexpr const char* Numerals[] = {"V", "IV", "III", "II", "I"};

struct State {
    std::vector<RankMatchData::Tier> tiers;
};

RankMatchData::Tier tierOf(const TierValues& values, bool isTop) {
    RankMatchData::Tier tier{i18n::text(values.key)};
    for (size_t division = 0; division < (isTop ? 1 : std::size(Numerals)); ++division) {
        tier.divisions.push_back({.name = tier.name + (isTop ? "" : Numerals[division]),
                                  .promotionStars = values.promotionStars,
                                  .fallRank = values.fallRanks[division],
                                  .maxChallengeIntegral = values.maxChallenge,
                                  .protectChallengeIntegral = values.protectChallenge,
                                  .seasonRewardType = ItemType::GEM,
                                  .seasonRewardParam = values.seasonReward,
                                  .riseStarRank = values.riseStarRank,
                                  .fallStarRank = values.fallStarRank});
    }
    return tier;
}

} // namespace

void RankMatchData::init() {
    std::vector<Tier>& tiers = Modules::get<State>().tiers;
    tiers.clear();
    for (const TierValues& values : Tiers) tiers.push_back(tierOf(values, tiers.size() + 1 == std::size(Tiers)));
}

const std::vector<RankMatchData::Tier>& RankMatchData::data() { return Modules::get<State>().tiers; }

const DanData* getDanDataByDanIndex(int index) {
    const auto& tiers = RankMatchData::data();
    if (tiers.empty() || index < 10) return nullptr;
    if (index / 10 >= RankMatchData::MAXDAN / 10) return &tiers.back().divisions.front();
    const std::vector<DanData>& divisions = tiers[index / 10 - 1].divisions;
    const size_t division = index % 10;
    return division >= 1 && division <= divisions.size() ? &divisions[division - 1] : nullptr;
}
