#include "game/prefab/map/equipment/MapAllEquipGroups.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Log.h"
#include "game/dungeon/GameModule.h"

std::shared_ptr<MapAllEquipGroups> MapAllEquipGroups::Create() { return std::make_shared<MapAllEquipGroups>(); }

MapAllEquipGroups::MapAllEquipGroups() {
    _events += EventManager::addEventListener<GC_ADD_EQUIP>(this, &MapAllEquipGroups::_OnReceiveAddEquip);
    _events += EventManager::addEventListener<GC_SYN_PICKUP_EQUIPS>(
        [this](const GC_SYN_PICKUP_EQUIPS& sync) { _count += static_cast<int>(sync.equipId.size()); });
}

void MapAllEquipGroups::_OnReceiveAddEquip(const GC_ADD_EQUIP& drop) {
    logInfo("[MapAllEquipGroups] GameModule:_OnReceiveAddEquip() 获取新装备");
    _count += static_cast<int>(drop.items.size());
    _groups.emplace_back(drop);
    if (_pickingUp) _groups.back().PickUp();
}

void MapAllEquipGroups::PickUp() {
    _pickingUp = true;
    for (DropGroup& group : _groups) group.PickUp();
    CheckFinish();
}

void MapAllEquipGroups::OnUpdate(float dt) {
    for (DropGroup& group : _groups) group.OnUpdate(dt);
    CheckFinish();
}

void MapAllEquipGroups::CheckFinish() {
    if (std::erase_if(_groups, std::mem_fn(&DropGroup::IsDone)) > 0) {
        logInfo("[MapAllEquipGroups] 拾取一组装备: {}", _groups.size());
    }
    if (!_groups.empty() || !std::exchange(_pickingUp, false)) return;
    if (GameModule* game = GameModule::Current()) game->Flow(G_GameDefined::CleanTaskTypes::PickUpEquip);
}
