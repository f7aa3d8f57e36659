#include "game/battle/system/BattleVisibleSys.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/utility/SceneRoots.h"

namespace {

void showTarget(component::GridTarget& target) {
    ++target.showCount;
    if (auto* stateC = target.Entity()->Get<component::StateSender>())
        stateC->CleanState(AllStateIndex::ViewHide, true);
}

// A target in several cells hides when the last of them lets go of it.
void dropTarget(component::GridTarget& target) {
    if (!target.IsEnable() || --target.showCount > 0) return;
    target.showCount = 0;
    if (auto* stateC = target.Entity()->Get<component::StateSender>()) stateC->Push(AllStateIndex::ViewHide);
}

} // namespace

void BattleVisibleSys::OnUpdate(float, float) {
    CleanEachCount();
    auto* grid = EntityManager::GetComponent<component::ViewGrid>();
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    if (!grid || !followC) return;
    // While the camera glides to somebody else, it is not there yet.
    const Vec2 camera = followC->start.value_or(followC->Entity()->Get<component::Point>()->Get());
    const Rect view = Rect::around(camera, G_Utility::InMapWindowSize());
    for (size_t cell = 0; cell < grid->show.size(); ++cell) {
        if (view.intersects(grid->CellRect(cell))) {
            _CheckCell(*grid, cell, view);
        } else {
            _HideCell(grid->show[cell]);
        }
    }
}

void BattleVisibleSys::_CheckCell(component::ViewGrid& grid, size_t cell, const Rect& view) {
    auto& [isShow, shown] = grid.show[cell];
    isShow = true;
    std::vector<Ref<component::GridTarget>>& targets = grid.array[cell];
    std::erase_if(targets, [](const auto& target) { return !target->IsEnable(); });
    ForArray(targets, [&](const Ref<component::GridTarget>& target, int) {
        const bool isSeen = view.intersects(target->AreaAt(target->Entity()->Get<component::Point>()->Get()));
        if (isSeen && shown.emplace(target->Id(), target).second) showTarget(*target);
        if (!isSeen && shown.erase(target->Id()) > 0) dropTarget(*target);
    });
}

void BattleVisibleSys::_HideCell(component::ViewGrid::Shown& cell) {
    if (!std::exchange(cell.isShow, false)) return;
    for (const auto& [id, target] : std::exchange(cell.map, {})) dropTarget(*target);
}
