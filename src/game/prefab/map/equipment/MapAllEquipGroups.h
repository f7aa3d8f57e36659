// The equipment and weapon fragments that lie about in a dungeon run. It shows the server's drops, collects them when
// a room is cleared, and counts them for the digest.
#pragma once

#include "engine/Signal.h"
#include "game/prefab/map/equipment/MapEquipmentGroup.h"

class MapAllEquipGroups {
public:
    // Listens from now until `Stop`.
    static std::shared_ptr<MapAllEquipGroups> Create();

    MapAllEquipGroups();

    // Collects everything. Reports the step PickUpEquip to the game object when all items have arrived, or at once if
    // there are none.
    void PickUp();
    // Every item of the run so far, shown or not.
    int SynCount() const { return _count; }
    void OnUpdate(float dt);
    void Stop() { _events.clear(); }

private:
    void _OnReceiveAddEquip(const GC_ADD_EQUIP& drop);
    void CheckFinish();

    std::vector<MapEquipmentGroup> _groups;
    int _count = 0;
    bool _pickingUp = false;
    Connections _events;
};
