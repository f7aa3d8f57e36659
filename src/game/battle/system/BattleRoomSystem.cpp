#include "game/battle/system/BattleRoomSystem.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/map/battle/RoofMaskPrefab.h"
#include "game/prefab/map/battle/RoomPrefab.h"

namespace {

using component::MapRoom;
using component::RoomInductor;

constexpr int CallsPerRun = 10;

// 0: outside. Nobody is in two houses.
int houseOf(const RoomInductor& inductorC) {
    return inductorC.boxs.empty() ? 0 : inductorC.boxs.front() / RoomPrefab::BoxKeysPerHouse;
}

bool isSeen(const RoomInductor& inductorC, const std::map<int, Rect>& openFloors) {
    if (openFloors.empty()) return inductorC.boxs.empty();
    return std::ranges::any_of(inductorC.boxs, [&](int box) { return openFloors.contains(box); });
}

} // namespace

void BattleRoomSystem::OnUpdate(float, float) {
    if (++_calls < CallsPerRun) return;
    _calls = 0;
    auto* rooms = EntityManager::GetComponent<MapRoom>();
    if (!rooms || !rooms->IsEnable()) return;

    for (auto& inductorC : EntityManager::GetComponentArray<RoomInductor>()) _Locate(inductorC, *rooms);
    const RoomInductor* followed = nullptr;
    for (const auto& followC : EntityManager::GetComponentArray<component::FollowTarget>())
        if (const auto* inductorC = followC.Entity()->Get<RoomInductor>()) followed = inductorC;
    if (!followed || !followed->Entity()->GetEnabled<component::InView>()) return;

    const auto before = std::exchange(rooms->inRoomBoxMap, _FloorsSeenBy(*followed, *rooms));
    const bool changed = rooms->inRoomBoxMap != before;
    for (auto& inductorC : EntityManager::GetComponentArray<RoomInductor>()) {
        // Skips the thousands of items that lie still.
        if (&inductorC == followed || (!changed && !inductorC.dynamic && inductorC.judged)) continue;
        inductorC.judged = true;
        auto& stateC = *inductorC.Entity()->Get<component::StateSender>();
        isSeen(inductorC, rooms->inRoomBoxMap) ? stateC.Push(AllStateIndex::ViewShow)
                                               : stateC.CleanState(AllStateIndex::ViewShow);
    }
    if (!changed) return;
    const RoofMask mask{rooms->map, rooms->inRoomBoxMap};
    EventManager::dispatchEvent(ROOF_MASK_REFRESH{.data = &mask});
}

void BattleRoomSystem::_Locate(RoomInductor& inductorC, const MapRoom& rooms) const {
    if (!inductorC.dynamic && inductorC.boxCount >= 0) return;
    const Vec2 at = inductorC.Entity()->Get<component::Point>()->Get();
    inductorC.boxs.clear();
    for (const auto& [index, house] : rooms.map) {
        inductorC.boxs = house->IncludeBox(at.x, at.y);
        if (!inductorC.boxs.empty()) break;
    }
    inductorC.boxCount = static_cast<int>(inductorC.boxs.size());
}

// Team mates in the same house share what they see.
std::map<int, Rect> BattleRoomSystem::_FloorsSeenBy(const RoomInductor& followed, const MapRoom& rooms) const {
    std::map<int, Rect> floors;
    const int index = houseOf(followed);
    if (index == 0) return floors;
    const RoomPrefab& house = *rooms.map.at(index);
    for (const auto& inductorC : EntityManager::GetComponentArray<RoomInductor>()) {
        if (houseOf(inductorC) != index || !inductorC.Entity()->GetEnabled<component::InView>()) continue;
        for (const int box : inductorC.boxs) floors[box] = house.GetBox(box);
    }
    return floors;
}
