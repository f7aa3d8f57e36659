#include "game/prefab/map/trigger/MapTriggerPrefab.h"

#include "game/prefab/map/info/MapTables.h"
#include "game/prefab/map/trigger/ButtonPrefab.h"

MapTriggerPrefab::MapTriggerPrefab() {
    for (const auto& [name, rect] : MapTables::main_collision().trigger)
        ButtonPrefab::Create({name, rect})->AddTo(*this);
}
