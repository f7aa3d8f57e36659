#include "game/battle/items/BattleGroundPrefab.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"

BattleGroundPrefab::BattleGroundPrefab(std::string_view key, std::string name, Vec2 point) : BasePrefab(key) {
    constexpr float ViewSize = 100;
    constexpr int ItemRoofEffect = 2;

    setPosition(point);
    setVisible(false);
    AddComponent<component::Point>(point);
    AddComponent<component::RoomInductor>().dynamic = false;
    auto& states = AddComponent<component::StateSender>(std::move(name));
    states.SetState(AllStateIndex::ViewHide, true);
    states.SetCallFunc([this](AllStateIndex state, bool enable) { _OnUpdateState(state, enable); });
    EntityManager::AddViewGrid(Entity(), *EntityManager::Make<component::GridTarget>(ViewSize, ViewSize));
    auto& slotC = AddComponent<component::Slot>(this, std::vector{G_ELEMENT_TYPES::RoomEffect});
    G_SlotUtility::AddElement(element::RoomEffect{.id = ItemRoofEffect}, slotC);
}

void BattleGroundPrefab::_OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::ViewHide) return;
    _SetVisible(!enable && GetComponent<component::StateSender>()->HasState(AllStateIndex::ViewShow));
}

void BattleGroundPrefab::_SetVisible(bool visible) {
    if (std::exchange(_isShow, visible) == visible) return;
    setVisible(visible || _isAlwaysDrawn);
    visible ? _Show() : _Hide();
}

void BattleGroundPrefab::_DrawAlways(bool always) {
    _isAlwaysDrawn = always;
    setVisible(_isShow || always);
}
