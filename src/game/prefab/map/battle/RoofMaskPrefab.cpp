#include "game/prefab/map/battle/RoofMaskPrefab.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Find.h"
#include "engine/ui/StencilClip.h"
#include "game/prefab/map/battle/RoomPrefab.h"

namespace {
constexpr int MaskOpacity = 120;
constexpr float MaskInTime = 0.1f, MaskOutTime = 0.15f;
} // namespace

std::shared_ptr<RoofMaskPrefab> RoofMaskPrefab::Create(Size mapSize) {
    return std::make_shared<RoofMaskPrefab>(mapSize);
}

RoofMaskPrefab::RoofMaskPrefab(Size mapSize)
    : _clip(addChild(StencilClip::create({.inverted = true}))),
      _layer(_clip->addChild(ColorRect::create(Colors::Black, mapSize))) {
    _clip->setVisible(false);
    listen<ROOF_MASK_REFRESH>(this, [this](const ROOF_MASK_REFRESH& event) { _Refresh(*event.data); });
}

void RoofMaskPrefab::_Refresh(const RoofMask& mask) {
    const auto houseOf = [&](int boxKey) -> RoomPrefab* {
        return findIn(mask.roomMap, boxKey / RoomPrefab::BoxKeysPerHouse);
    };
    for (const auto& [key, box] : mask.boxMap) {
        if (_holes.contains(key)) continue;
        _AddBox(key, box);
        if (RoomPrefab* house = houseOf(key)) house->InRoom();
    }
    for (const auto& [key, hole] : std::map(_holes)) {
        if (mask.boxMap.contains(key)) continue;
        _RemoveBox(key);
        if (RoomPrefab* house = houseOf(key)) house->OutRoom();
    }
}

void RoofMaskPrefab::_AddBox(int key, const Rect& box) {
    if (_holes.empty()) {
        _clip->setVisible(true);
        _layer->stopAllActions();
        _layer->setOpacity(0);
        _layer->runAction(Actions::fadeTo(MaskInTime, MaskOpacity));
    }
    _holes[key] = _clip->stencil().addChild(ColorRect::create(Colors::White, box.size()), box.origin());
}

// The last hole stays until the mask has faded out.
void RoofMaskPrefab::_RemoveBox(int key) {
    const auto hole = _holes.extract(key).mapped();
    if (!_holes.empty()) return hole->removeFromParent();
    hole->runAction(Actions::sequence({Actions::delay(MaskOutTime), Actions::removeSelf()}));
    _layer->stopAllActions();
    _layer->setOpacity(MaskOpacity);
    _layer->runAction(
        Actions::sequence({Actions::fadeOut(MaskOutTime), Actions::call([this] { _clip->setVisible(false); })}));
}
