// One piece of equipment: the server's record of it, its rows of the tables, and the state that screens bind to.
// The module makes and keeps them; a piece changes only by the server's replies.
//     keep(equip->level.watch([this](int level) { _level->Set(level); }));
#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "app/messages_cn/AccountRecords.h"
#include "app/utility/AskServer.h"
#include "game/ui/equipment/data/EquipDefined.h"
#include "varogame/BindArray.h"
#include "varogame/Property.h"

class EquipData : public std::enable_shared_from_this<EquipData> {
public:
    using Props = std::vector<PropertyRecord>;

    // Null, and logged, for a kind that the tables lack. Unknown properties are left out.
    static std::shared_ptr<EquipData> Create(const record::UserOwnEquip& record);

    const std::string& Uuid() const { return _record.id; }
    int Id() const { return _record.equipId; }
    bool IsSelf() const { return _isSelf; }
    void SeeOther() { _isSelf = false; }

    int Stage() const { return _row->stage; }
    int Quality() const { return _row->quality; }
    int Model() const { return _row->modelId; }
    int NameId() const { return _row->nameId; }
    int Location() const { return _row->location; }
    int SuitId() const { return _row->suitId; }
    int MaxLv() const { return _row->maxLv; }
    int ConverId() const { return _row->converId; }
    int ConverLevel() const { return _row->converLv; }

    // --- Properties.

    // The one base property, grown to the present level; empty if the tables lack it.
    Props GetBaseProp() const;
    const BindArray<PropertyRecord>& GetStrengthenProps() const { return _strengthenProps; }
    const BindArray<PropertyRecord>& GetAddProps() const { return _addProps; }
    // Offered by a re-roll and not saved yet.
    const BindArray<PropertyRecord>& GetTempSteelProps() const { return _steelProps; }
    int StrengthLength() const { return _strengthenProps.length(); }
    int GetAddLength() const { return _addProps.length(); }
    // The base property's growth at the next level; null at the end of the table.
    const double* NextStrengthen() const;

    // --- State.

    Property<int> level;
    Property<bool> used;
    Property<bool> isNew;
    Property<bool> lock;
    Property<bool> resolve; // salvaged: it no longer exists
    Property<bool> up;      // better than what is worn at its place
    Property<bool> select2; // selected to strengthen
    Property<bool> select3; // ticked for salvage
    Property<bool> select4; // selected to re-roll
    Signal<> steel;         // a re-roll has come
    Signal<> steelSave;     // a re-roll has been saved

    int Level() const { return level.get(); }
    bool IsUsed() const { return used.get(); }
    bool IsNew() const { return isNew.get(); }
    bool IsLock() const { return lock.get(); }
    bool IsUp() const { return up.get(); }
    void Lock() { lock.set(true); }
    void Unlock() { lock.set(false); }
    void UseSuccess() { used.set(true); }
    void UninstallSuccess() { used.set(false); }
    void ResolveState() { resolve.set(true); }
    void SetIsUp(bool better) { up.set(better); }
    // The player has seen it.
    void DisableNew();

    bool GetStrengthenSelectState() const { return select2.get(); }
    void StrengthenSelect() { select2.set(true); }
    void StrengthenNormal() { select2.set(false); }
    bool GetResolveSelectState() const { return select3.get(); }
    void ResolveSelect() { select3.set(true); }
    void ResolveNormal() { select3.set(false); }
    bool GetSteelSelectState() const { return select4.get(); }
    void SteelSelect() { select4.set(true); }
    void SteelNormal() { select4.set(false); }

    // --- Requests, whose replies the module applies. See `AskOptions` for what waits meanwhile. False: nothing was
    // sent, since the reply to an earlier one hasn't come yet.

    bool SendLockState(bool locked, AskOptions options = {}) const;
    // If `IsQualityLv`, this raises the quality instead. For the reply see `EquipModule::OnStrengthened`.
    bool SendStrengthen(AskOptions options = {}) const;
    bool SendUse(AskOptions options = {}) const;

    // --- Results, told by the module.

    // Whether the result of a strengthening raises the quality. The reply to an earlier step may have been lost.
    bool IsRise(const record::UserOwnEquip& record) const;
    void StrengthenSuccess(const record::UserOwnEquip& record);
    // Takes the piece's record from a new full list. True if the piece now belongs in other lists or places.
    bool Renew(const record::UserOwnEquip& record);
    void SteelResult(const record::UserOwnEquip& record);
    void SteelSave(const record::UserOwnEquip& record);

    // --- Costs.

    // The next strengthening is a rise in quality.
    bool IsQualityLv() const { return Level() == MaxLv(); }
    bool HasNextStep() const { return Level() < MaxLv() || ConverId() != 0; }
    // The same, with the reason in the log.
    bool CanStrengthen() const;
    // Its extra properties can be re-rolled.
    bool CanBeRefined() const;
    // Of the next step; null past the last one.
    const EquipCost* Cost() const;
    // Spent on strengthening so far.
    EquipCost GetCostNumbers() const;
    EquipSalvage GetResolveNumber() const;

    // --- The properties after a rise in quality.

    Props ConverBaseProp() const;
    Props ConverStrengthenProps() const;
    Props ConverAddProp() const;
    // The same draw as the server's. Null when no property is left to draw.
    const PropertyRecord* RandomNewAddProp(const EquipDefinition& next, std::set<int>& excludedIds) const;

    // --- Power and sums.

    void AddPowerMap(EquipDefined::PowerMap& fixed, EquipDefined::PowerMap& multipliers) const;
    // With the offered re-roll in place of the extra properties.
    void AddSteelPowerMap(EquipDefined::PowerMap& fixed, EquipDefined::PowerMap& multipliers) const;
    struct Sum {
        double value = 0;
        int valueType = 1;
    };
    // By property type.
    void AddPropsMap(std::map<int, Sum>& sums) const;
    // The lists show the highest first.
    int SortId() const;

    EquipData(const record::UserOwnEquip& record, const EquipDefinition& row);

private:
    void take(const record::UserOwnEquip& record);
    void readProps(const record::UserOwnEquip& record);

    record::UserOwnEquip _record;
    const EquipDefinition* _row;
    bool _isSelf = true;
    BindArray<PropertyRecord> _addProps;
    BindArray<PropertyRecord> _strengthenProps;
    BindArray<PropertyRecord> _steelProps;
};
