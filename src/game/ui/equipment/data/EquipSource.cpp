#include "game/ui/equipment/data/EquipSource.h"

#include <algorithm>
#include <cmath>

#include "engine/Find.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/tables/DataRow.h"
#include "game/tables/MtRandom.h"

namespace {
// Levels count from 1.
template <class Value>
const Value* levelOf(const std::vector<Value>* levels, int level) {
    return levels && level >= 1 && level <= static_cast<int>(levels->size()) ? &(*levels)[level - 1] : nullptr;
}

int Randomseed(std::string_view uuid) {
    int seed = 0;
    for (const char letter : uuid) seed += static_cast<unsigned char>(letter);
    return seed;
}

PropertyRecord readProperty(DataRow& row) {
    return {.id = row.Int("id"),
            .type = row.Int("type"),
            .value = row.Number("value"),
            .realValue = row.Number("realValue"),
            .valueType = row.Int("valueType"),
            .converId = row.Int("converId")};
}
} // namespace

const EquipSource& EquipSource::getInstance() { return Modules::get<EquipSource>(); }

EquipSource::EquipSource() {
    readEquips();
    readProperties();
    readPowers();
}

void EquipSource::readEquips() {
    DataRow::ReadAll("equip/list", "id", [this](DataRow& row) {
        const EquipDefinition equip{.id = row.Int("id"),
                                    .nameId = row.Int("nameId", 0),
                                    .quality = row.Int("quality"),
                                    .stage = row.Int("stage"),
                                    .modelId = row.Int("modelId"),
                                    .location = row.Int("location"),
                                    .suitId = row.Int("suitId"),
                                    .cost = row.Int("cost"),
                                    .maxLv = row.Int("maxLv"),
                                    .converId = row.Int("converId"),
                                    .converLv = row.Int("converLv"),
                                    .addPropCount = row.Int("addPropCount"),
                                    .randomGroup = row.Int("randomGroup"),
                                    .ore = row.Int("ore"),
                                    .resolveP = row.Number("resolveP"),
                                    .baseProp = row.Int("baseProp")};
        if (row.Valid()) _equips[equip.id] = equip;
    });
    DataRow::ReadAll("equip/cost", "group", [this](DataRow& row) {
        std::vector<EquipCost> costs;
        row.Each("array", [&](DataRow& step) { costs.push_back({step.Int("ore"), step.Int("gold")}); });
        const int group = row.Int("group");
        if (row.Valid()) _costs[group] = std::move(costs);
    });
}

void EquipSource::readProperties() {
    DataRow::ReadAll("equip/strengthenLevels", "group", [this](DataRow& row) {
        std::vector<double> growths;
        for (const Json& growth : row.Raw("array").items()) growths.push_back(growth.asDouble());
        const int group = row.Int("group");
        if (row.Valid()) _growths[group] = std::move(growths);
    });
    DataRow::ReadAll("equip/baseProps", "id", [this](DataRow& row) {
        PropertyRecord prop = readProperty(row);
        prop.strengthGroup = row.Int("strengthGroup");
        prop.base = prop.value;
        if (row.Valid()) _baseProps[prop.id] = prop;
    });
    DataRow::ReadAll("equip/addProps", "id", [this](DataRow& row) {
        PropertyRecord prop = readProperty(row);
        prop.group = row.Int("group");
        prop.weight = row.Int("weight");
        if (!row.Valid()) return;
        _addProps[prop.id] = prop;
        _addPropGroups[prop.group].push_back(prop);
    });
    DataRow::ReadAll("equip/strengthenProps", "id", [this](DataRow& row) {
        const PropertyRecord prop = readProperty(row);
        if (row.Valid()) _strengthenProps[prop.id] = prop;
    });
}

void EquipSource::readPowers() {
    DataRow::ReadAll("equip/suitPower", "id", [this](DataRow& row) {
        std::vector<SuitStep> steps;
        row.Each("array", [&](DataRow& step) {
            steps.push_back({step.Int("count"), step.Int("power"), step.Int("type", 0), step.Number("value", 0)});
        });
        const int suit = row.Int("id");
        if (row.Valid()) _suits[suit] = std::move(steps);
    });
    DataRow::ReadAll("powerTypes", "type", [this](DataRow& row) {
        const int type = row.Int("type");
        const double coefficient = row.Number("coefficient");
        if (row.Valid()) _powerTypes[type] = coefficient;
    });
}

const EquipDefinition* EquipSource::GetEquip(int id) const {
    const EquipDefinition* equip = findIn(_equips, id);
    if (!equip) logError("EquipSource:GetEquip(id) not find equip: {}", id);
    return equip;
}

const EquipCost* EquipSource::GetCost(int group, int level) const { return levelOf(findIn(_costs, group), level); }

EquipCost EquipSource::GetSpent(int group, int level) const {
    EquipCost spent;
    for (int step = 1; step <= level; ++step) {
        const EquipCost* cost = GetCost(group, step);
        if (!cost) break;
        spent.ore += cost->ore;
        spent.gold += cost->gold;
    }
    return spent;
}

EquipSalvage EquipSource::GetSalvage(const EquipDefinition& equip, int level) const {
    const EquipCost spent = GetSpent(equip.cost, level);
    return {.ore = static_cast<int64_t>(std::ceil(equip.ore + static_cast<double>(spent.ore) * equip.resolveP)),
            .gold = static_cast<double>(spent.gold) * equip.resolveP};
}

const double* EquipSource::GetStrengthenLevel(int group, int level) const {
    const auto* growths = findIn(_growths, group);
    if (!growths) logError("EquipSource:GetStrengthenLevel({})", group);
    return levelOf(growths, level);
}

const PropertyRecord* EquipSource::GetBaseProp(int id) const { return findIn(_baseProps, id); }
const PropertyRecord* EquipSource::GetAddProp(int id) const { return findIn(_addProps, id); }
const PropertyRecord* EquipSource::GetStrengthProp(int id) const { return findIn(_strengthenProps, id); }

std::optional<PropertyRecord> EquipSource::GrownBaseProp(int id, int level) const {
    const PropertyRecord* row = GetBaseProp(id);
    if (!row) return {};
    PropertyRecord prop = *row;
    if (const double* growth = level > 0 ? GetStrengthenLevel(row->strengthGroup, level) : nullptr) {
        prop.value *= 1 + *growth;
        prop.realValue *= 1 + *growth;
    }
    return prop;
}

const std::vector<PropertyRecord>& EquipSource::GetAddPropsGroup(int group) const {
    static const std::vector<PropertyRecord> None;
    const auto* props = findIn(_addPropGroups, group);
    return props ? *props : None;
}

const PropertyRecord* EquipSource::DrawAddProp(int group, const std::vector<PropertyRecord>& had,
                                               std::set<int>& excludedIds, std::string_view uuid) const {
    const std::vector<PropertyRecord>& pool = GetAddPropsGroup(group);
    int maxWeight = 0;
    for (const PropertyRecord& prop : pool) {
        const auto sameType = [&](const PropertyRecord& held) { return held.type == prop.type; };
        if (std::any_of(had.begin(), had.end(), sameType)) excludedIds.insert(prop.id);
        if (!excludedIds.contains(prop.id)) maxWeight += prop.weight;
    }
    const int seed = Randomseed(uuid);
    const int drawn = MtRandom::Run(seed, maxWeight);
    logInfo("seed: {}, rValue: {}, uuid: {}, maxWeight: {}", seed, drawn, uuid, maxWeight);
    int sum = 0;
    for (const PropertyRecord& prop : pool) {
        if (excludedIds.contains(prop.id)) continue;
        sum += prop.weight;
        if (sum >= drawn) return &prop;
    }
    return nullptr;
}

int EquipSource::GetSuitPower(int suitId, int count) const {
    int power = 0;
    for (const SuitStep& step : GetSuitSteps(suitId)) power += step.count <= count ? step.power : 0;
    return power;
}

const std::vector<SuitStep>& EquipSource::GetSuitSteps(int suitId) const {
    static const std::vector<SuitStep> None;
    const auto* steps = findIn(_suits, suitId);
    return steps ? *steps : None;
}

double EquipSource::GetPowerTypes(int type) const {
    const double* coefficient = findIn(_powerTypes, type);
    return coefficient ? *coefficient : 0;
}
