// The static tables of the equipment.
#pragma once

#include <map>

struct EquipDefinition {
    int id = 0;
    int nameId = 0; // for `i18n::getEquip`
    int quality = 0;
    int modelId = 0; // for `PropsIconCache::GetEquip`
};

class EquipSource {
public:
    // Reads the tables at the first use after a reset.
    static const EquipSource& getInstance();
    EquipSource();

    // Null, and logged, for an unknown id.
    const EquipDefinition* GetEquip(int id) const;

private:
    std::map<int, EquipDefinition> _equips;
};
