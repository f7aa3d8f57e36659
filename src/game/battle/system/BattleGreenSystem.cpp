#include "game/battle/system/BattleGreenSystem.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/model/GrassEffects.h"
#include "game/prefab/map/battle/MapGreenPrefab.h"

namespace {

using component::StateSender;

// Feet this little below a tile are still hidden by it.
constexpr Vec2 FeetInGrass{0, 30};

bool isNextTo(int tile, int other) {
    constexpr int Step = MapGreenPrefab::ColumnStep;
    return std::abs(tile / Step - other / Step) <= 1 && std::abs(tile % Step - other % Step) <= 1;
}

} // namespace

void BattleGreenSystem::OnUpdate(float, float) {
    auto* green = EntityManager::GetComponent<component::MapGreen>();
    if (!green || !green->IsEnable()) return;
    _viewers.clear();
    _hidden.clear();
    for (const auto& checkC : EntityManager::GetComponentArray<component::GrassCheck>())
        _Place(*checkC.Entity(), *green);
    _ShowHidden();
    _FadeTiles(*green);
}

void BattleGreenSystem::_Place(Entity& brawler, const component::MapGreen& green) {
    const int tile = MapGreenPrefab::Key(brawler.Get<component::Point>()->Get() + FeetInGrass);
    const bool isViewer = brawler.GetEnabled<component::InView>() != nullptr;
    if (isViewer) _viewers.push_back({tile, &brawler});

    auto& slotC = *brawler.Get<component::Slot>();
    auto* effect = G_SlotUtility::GetElement<BaseGrassEffect>(slotC, G_ELEMENT_TYPES::GrassEffect);
    if (!green.kv.contains(tile)) {
        if (effect) effect->Out();
        return;
    }
    if (!isViewer) _hidden.push_back({tile, &brawler});
    if (!effect) G_SlotUtility::AddElement(element::GrassEffect{.id = isViewer ? 1 : 2}, slotC);
}

void BattleGreenSystem::_ShowHidden() {
    for (const auto& [tile, brawler] : _hidden) {
        auto* effect =
            G_SlotUtility::GetElement<OtherGrassEffect>(*brawler->Get<component::Slot>(), G_ELEMENT_TYPES::GrassEffect);
        if (!effect) continue;
        const bool isSeen = std::ranges::any_of(_viewers, [&](const Standing& v) { return isNextTo(v.tile, tile); });
        const auto& stateC = *brawler->Get<StateSender>();
        if (isSeen && !stateC.HasState(AllStateIndex::InView)) effect->InView();
        if (!isSeen && !stateC.HasState(AllStateIndex::OutView)) effect->OutView();
    }
}

// Only around viewers whom the player sees, and not around a partner in another house.
void BattleGreenSystem::_FadeTiles(component::MapGreen& green) {
    _open.clear();
    for (const auto& [tile, viewer] : _viewers) {
        if (!viewer->Get<StateSender>()->HasState(AllStateIndex::ViewShow)) continue;
        // One row or column is one step in the tile's key. Where there is no such tile, there is no grass.
        for (const int column : {-MapGreenPrefab::ColumnStep, 0, MapGreenPrefab::ColumnStep}) {
            for (const int key : {tile + column - 1, tile + column, tile + column + 1}) {
                if (green.kv.contains(key)) _open.push_back(key);
            }
        }
    }
    std::ranges::sort(_open);
    _open.erase(std::unique(_open.begin(), _open.end()), _open.end());
    const auto has = [](const std::vector<int>& tiles, int tile) { return std::ranges::binary_search(tiles, tile); };
    for (const int tile : green.open) {
        if (!has(_open, tile)) green.kv[tile]->OutView();
    }
    for (const int tile : _open) {
        if (!has(green.open, tile)) green.kv[tile]->InView();
    }
    std::swap(green.open, _open);
}
