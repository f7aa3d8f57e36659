#include "game/ui/equipment/EquipSource.h"

#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/DataRow.h"

const EquipSource& EquipSource::getInstance() { return Modules::get<EquipSource>(); }

EquipSource::EquipSource() {
    DataRow::ReadAll("equip/list", "id", [this](DataRow& row) {
        const EquipDefinition equip{.id = row.Int("id"),
                                    .nameId = row.Int("nameId"),
                                    .quality = row.Int("quality"),
                                    .modelId = row.Int("modelId")};
        if (row.Valid()) _equips[equip.id] = equip;
    });
}

const EquipDefinition* EquipSource::GetEquip(int id) const {
    if (const auto found = _equips.find(id); found != _equips.end()) return &found->second;
    logError("EquipSource:GetEquip(id) not find equip: {}", id);
    return nullptr;
}
