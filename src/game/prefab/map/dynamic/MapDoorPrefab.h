// The door to the next level. It asks the server until there is an answer. The answer makes the client leave the room,
// even if another player has asked.
#pragma once

#include "game/prefab/map/dynamic/RoomDoor.h"

struct GC_NEXT_LEVEL;
struct GC_SYN_BATTLE_ROOM;

class MapDoorPrefab : public RoomDoor {
public:
    static std::shared_ptr<MapDoorPrefab> Create(const MapTrigger& entry);

    explicit MapDoorPrefab(const MapTrigger& entry);

    // Moves the closed door.
    void SetData(MapTrigger entry);
    // Picks the look that it will open with.
    void SetRed(bool red) { _red = red; }
    void AddGoTitle() { AddTitle("infinite"); }

private:
    void AddPortalEffect() override;
    void Ask(GameModule& game) override;
    bool HoldsHero() const;
    void _OnReceiveNextLevel(const GC_NEXT_LEVEL& answer);
    void _OnReceiveSynRoom(const GC_SYN_BATTLE_ROOM& sync);
    void LeaveLevel(GameModule& game);

    bool _red = false;
    bool _levelLeft = false;
    ActionId _repeat = ActionId::None;
};
