// The static tables of the equipment: what a piece is, what strengthening costs and brings, which properties there are.
// Rows live until the modules are reset, as do the pieces that refer to them.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string_view>
#include <vector>

// A property of a hero or a piece of equipment. The power formulas read only `type` and `realValue`.
struct PropertyRecord {
    int id = 0;
    int type = 0;         // one of G_GameDefined::BasePropTypes
    double value = 0;     // as shown; for shares 0.05 is 5%
    double realValue = 0; // counts for power; for shares in ten-thousandths
    int valueType = 1;    // one of EquipDefined::ValueTypes
    int converId = 0;     // what it becomes when the piece's quality rises; 0: it stays
    int strengthGroup = 0;
    double base = 0; // a base property's `value` at level 0
    int group = 0;
    int weight = 0;

    bool operator==(const PropertyRecord&) const = default;
};

struct EquipDefinition {
    int id = 0;
    int nameId = 0; // for `i18n::getEquip`
    int quality = 0;
    int stage = 0;
    int modelId = 0; // for `PropsIconCache::GetEquip`
    int location = 0;
    int suitId = -1; // below 0: none
    int cost = 0;    // the group for `GetCost`
    int maxLv = 0;
    int converId = 0; // the kind it becomes when its quality rises; 0: it can't
    int converLv = 0;
    int addPropCount = 0;
    int randomGroup = 0;
    int ore = 0;         // earned by salvage
    double resolveP = 0; // the share of what was spent that salvage returns
    int baseProp = 0;    // the base property of a new piece
};

struct EquipCost {
    int64_t ore = 0;
    int64_t gold = 0;
};

// What a suit gains when `count` of its pieces are worn.
struct SuitStep {
    int count = 0;
    int power = 0;
    // The property itself, which only a server applies.
    int type = 0;
    double value = 0;
};

struct EquipSalvage {
    int64_t ore = 0;
    double gold = 0; // the sum of all pieces is rounded, not each
};

class EquipSource {
public:
    // Reads the tables at the first use after a reset.
    static const EquipSource& getInstance();
    EquipSource();

    // Null, and logged, for an unknown id.
    const EquipDefinition* GetEquip(int id) const;
    // Of the step to `level`; null past the end of the group.
    const EquipCost* GetCost(int group, int level) const;
    // Of all steps up to `level`.
    EquipCost GetSpent(int group, int level) const;
    // What salvaging such a piece returns.
    EquipSalvage GetSalvage(const EquipDefinition& equip, int level) const;
    // By which share of itself a base property has grown at `level`; null past the end of the group.
    const double* GetStrengthenLevel(int group, int level) const;
    // Null for an unknown id.
    const PropertyRecord* GetBaseProp(int id) const;
    // Grown to that level.
    std::optional<PropertyRecord> GrownBaseProp(int id, int level) const;
    const PropertyRecord* GetAddProp(int id) const;
    const PropertyRecord* GetStrengthProp(int id) const;
    // In the order of the file, on which the draw of a new property depends.
    const std::vector<PropertyRecord>& GetAddPropsGroup(int group) const;
    // The extra property that a piece gains when its quality rises, the same on server and client. `had` are its
    // properties before, whose types are excluded from now on. Null when none is left.
    const PropertyRecord* DrawAddProp(int group, const std::vector<PropertyRecord>& had, std::set<int>& excludedIds,
                                      std::string_view uuid) const;
    // What `count` worn pieces of the suit are worth together.
    int GetSuitPower(int suitId, int count) const;
    // All of them; empty for an unknown suit.
    const std::vector<SuitStep>& GetSuitSteps(int suitId) const;
    // Power for one unit of a property; 0 for an unknown type.
    double GetPowerTypes(int type) const;

private:
    void readEquips();
    void readProperties();
    void readPowers();

    std::map<int, EquipDefinition> _equips;
    std::map<int, std::vector<EquipCost>> _costs;
    std::map<int, std::vector<double>> _growths;
    std::map<int, PropertyRecord> _baseProps;
    std::map<int, PropertyRecord> _addProps;
    std::map<int, PropertyRecord> _strengthenProps;
    std::map<int, std::vector<PropertyRecord>> _addPropGroups;
    std::map<int, std::vector<SuitStep>> _suits;
    std::map<int, double> _powerTypes;
};
