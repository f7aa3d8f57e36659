// Who is in which house, and whom the followed player sees: from outside nobody indoors, from inside only people who
// share a floor with the player or with a team mate in the same house. The roofs over those floors open.
#pragma once

#include <map>

#include "engine/Geometry.h"
#include "game/esc/system/BaseSystem.h"

class Entity;
namespace component {
struct MapRoom;
struct RoomInductor;
} // namespace component

class BattleRoomSystem : public BaseSystem {
public:
    BattleRoomSystem() : BaseSystem("BattleRoomSystem") {}
    // Works in every tenth call.
    void OnUpdate(float tick, float dt) override;

private:
    void _Locate(component::RoomInductor& inductorC, const component::MapRoom& rooms) const;
    std::map<int, Rect> _FloorsSeenBy(const component::RoomInductor& followed, const component::MapRoom& rooms) const;

    int _calls = 0;
};
