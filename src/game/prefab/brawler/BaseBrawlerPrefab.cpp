#include "game/prefab/brawler/BaseBrawlerPrefab.h"

#include "app/utility/UserInfo.h"
#include "game/esc/G_SlotUtility.h"
#include "game/utility/SceneRoots.h"

BaseBrawlerPrefab::BaseBrawlerPrefab(std::string_view key, const std::vector<G_ELEMENT_TYPES>& elementTypes)
    : BasePrefab(key) {
    AddComponent<component::Prefab>();
    _moveC = &AddComponent<component::Move>();
    _pointC = &AddComponent<component::Point>();
    _brawlerC = &AddComponent<component::Brawler>();
    _stateC = &AddComponent<component::StateSender>(std::string(key));
    _stateC->SetCallFunc([this](AllStateIndex state, bool enable) { _OnUpdateState(state, enable); });
    _slotC = &AddComponent<component::Slot>(this, elementTypes);
}

void BaseBrawlerPrefab::Destroy() {
    G_SlotUtility::DestorySlot(*_slotC);
    BasePrefab::Destroy();
}

void BaseBrawlerPrefab::_MoveToPoint() {
    setPosition(_pointC->Get());
    if (!_refreshZ) return;
    // The local brawler is drawn in front of others on the same spot.
    const bool isOwn = _brawlerC->userId == UserInfo::getUserId();
    setZ(G_Utility::GetZorder(_pointC->y) + isOwn);
}

void BaseBrawlerPrefab::_OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Hide) setVisible(!enable);
}
