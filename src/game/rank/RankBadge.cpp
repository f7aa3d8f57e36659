#include "game/rank/RankBadge.h"

#include "varogame/Look.h"

namespace {
constexpr Size PlateSize{78, 40};
constexpr RankMedal Medals[] = {
    {"#rank_paiming1.png", {216, 175, 65}, {230, 189, 80}, {155, 102, 0}},
    {"#rank_paiming2.png", {125, 165, 210}, {148, 199, 242}, {51, 81, 115}},
    {"#rank_paiming3.png", {155, 98, 66}, {208, 135, 95}, {113, 70, 45}},
};
constexpr RankMedal NoMedal{"#rank_diimg.png", {194, 166, 137}, {222, 191, 158}, {115, 89, 62}};
} // namespace

const RankMedal& RankMedal::of(int64_t rank) { return rank >= 1 && rank <= 3 ? Medals[rank - 1] : NoMedal; }

RankBadge::RankBadge()
    : NineSlice(NoMedal.frame, PlateSize, {}), _number(addChild(label("", {30}, PlateSize.width - 16))) {}

void RankBadge::SetRank(int64_t rank) {
    const RankMedal& medal = RankMedal::of(rank);
    changePicture(medal.frame);
    _number->setStringByKey(rank == -1 ? LocalText("unranked") : LocalText(rank));
    _number->enableOutline(medal.rim, 2);
    _number->setPosition(PlateSize.center() + Vec2{0, 2});
}
