#include "app/layer/weapon/view/RankProgressBar.h"

#include "app/layer/weapon/view/RankEmblem.h"
#include "app/layer/weapon/view/WeaponCupsBar.h"

namespace {
// The duration of the emblem's rise.
constexpr float RiseTime = 1.6f;
} // namespace

std::shared_ptr<RankProgressBar> RankProgressBar::Create() {
    return std::make_shared<RankProgressBar>(WeaponCupsBar::UsualWidth, 6);
}

std::shared_ptr<RankProgressBar> RankProgressBar::CreateByWidth(float width) {
    return std::make_shared<RankProgressBar>(width, 20);
}

RankProgressBar::RankProgressBar(float width, float barX) {
    _bar = addChild(WeaponCupsBar::CreateByWidth(width), Vec2{barX, 0});
    _emblem = addChild(RankEmblem::Create());
}

void RankProgressBar::HideMax() { _bar->HideMax(); }

void RankProgressBar::SetData(int rank, int cups, int min, int max) {
    _emblem->SetRank(rank);
    if (max == -1) HideMax();
    _bar->SetCups(cups, min, max == -1 ? min : max);
}

void RankProgressBar::RunCupsTo(int rank, int cups, int min, int max) {
    if (max == -1) {
        HideMax();
        if (rank > _emblem->Rank()) _emblem->RunUp(rank);
        return _bar->SetCups(cups, min, min, true);
    }
    _emblem->RunShock();
    _bar->RunCupsTo(
        cups, min, max, RiseTime, [this, rank] { _emblem->RunUp(rank); }, [this, rank] { _emblem->RunDown(rank); });
}
