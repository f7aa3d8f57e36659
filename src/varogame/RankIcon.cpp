#include "varogame/RankIcon.h"

#include "varogame/Look.h"

namespace {
constexpr int TopTier = 7;
constexpr const char* Numerals[] = {"V", "IV", "III", "II", "I"};
} // namespace

std::shared_ptr<RankIcon> RankIcon::create(int tierCode) { return std::make_shared<RankIcon>(tierCode); }

RankIcon::RankIcon(int tierCode) {
    setCascadeOpacity(true);
    _division = addChild(label({}, {26}));
    setLevel(tierCode);
}

void RankIcon::setLevel(int tierCode) {
    const int tier = std::clamp(tierCode / 10, 1, TopTier);
    setPicture("#rank_tier_" + std::to_string(tier) + ".png");
    _division->setString(tier == TopTier ? "" : Numerals[std::clamp(tierCode % 10, 1, 5) - 1]);
    _division->setPosition(size().at({0.5, 0.16}));
}
