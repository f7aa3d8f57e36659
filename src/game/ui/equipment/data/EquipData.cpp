#include "game/ui/equipment/data/EquipData.h"

#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/Globe.h"

namespace {
const EquipSource& equipSource() { return EquipSource::getInstance(); }

// The rows of these ids; an unknown one is left out.
EquipData::Props rowsOf(const std::vector<int>& ids, const PropertyRecord* (EquipSource::*find)(int) const) {
    EquipData::Props rows;
    for (const int id : ids) {
        if (const PropertyRecord* row = (equipSource().*find)(id)) {
            rows.push_back(*row);
        } else {
            logError("[EquipData] no property {}", id);
        }
    }
    return rows;
}

EquipData::Props rerolledProps(const std::vector<std::string>& texts) {
    EquipData::Props props;
    for (const std::string& text : texts) {
        if (const auto prop = EquipDefined::GetNewAddProp(text)) props.push_back(*prop);
    }
    return props;
}

// The property after a rise in quality.
PropertyRecord converted(const PropertyRecord& prop, const PropertyRecord* (EquipSource::*find)(int) const) {
    const PropertyRecord* row = prop.converId ? (equipSource().*find)(prop.converId) : nullptr;
    const PropertyRecord& next = row ? *row : prop;
    logInfo("[EquipData] property {} (type {}, value {}) becomes {} (type {}, value {})", prop.id, prop.type,
            prop.value, next.id, next.type, next.value);
    return next;
}

void addToPower(const EquipData::Props& props, EquipDefined::PowerMap& fixed, EquipDefined::PowerMap& multipliers) {
    EquipDefined::AddPropsBasePower(props, fixed);
    EquipDefined::AddPropsPercentagePower(props, multipliers);
}

template <class Reply, class Request>
bool askOrPretend(const Request& request, const Reply& granted, AskOptions options) {
    const auto* module = Globe::get<EquipModule>();
    if (module && module->Debug()) {
        EventManager::dispatchEvent(granted);
        return true;
    }
    // Only waits for the reply: the module applies it.
    return askServer<Reply>(
        request, [] {}, std::move(options));
}
} // namespace

std::shared_ptr<EquipData> EquipData::Create(const record::UserOwnEquip& record) {
    const EquipDefinition* row = equipSource().GetEquip(record.equipId);
    if (!row) return nullptr;
    if (!row->nameId) logError("Id: {}, nameId == nil", record.equipId);
    return std::make_shared<EquipData>(record, *row);
}

EquipData::EquipData(const record::UserOwnEquip& record, const EquipDefinition& row)
    : level(record.level),
      used(record.used == 1),
      isNew(GameInfo::EquipIsNew(record.id)),
      lock(record.lock == 1),
      _record(record),
      _row(&row) {
    _addProps.eventEnabled();
    _strengthenProps.eventEnabled();
    readProps(record);
}

void EquipData::readProps(const record::UserOwnEquip& record) {
    _addProps.assign(record.addAtt_new.empty() ? rowsOf(record.addAtt, &EquipSource::GetAddProp)
                                               : rerolledProps(record.addAtt_new));
    _strengthenProps.assign(rowsOf(record.levelAtt, &EquipSource::GetStrengthProp));
}

EquipData::Props EquipData::GetBaseProp() const {
    if (const auto prop = equipSource().GrownBaseProp(_record.baseAtt, Level())) return {*prop};
    logError("self._data.baseAtt: {}", _record.baseAtt);
    return {};
}

const double* EquipData::NextStrengthen() const {
    const PropertyRecord* base = equipSource().GetBaseProp(_record.baseAtt);
    return base ? equipSource().GetStrengthenLevel(base->strengthGroup, Level() + 1) : nullptr;
}

void EquipData::DisableNew() {
    if (!IsNew()) return;
    GameInfo::SetEquipNew(Uuid(), false);
    isNew.set(false);
    MainViewModule::get()._OnReceiveEequipState();
}

bool EquipData::SendLockState(bool locked, AskOptions options) const {
    options.isRepeatable = true;
    return askOrPretend(CG_LOCK_EQUIP{Uuid(), locked}, GC_LOCK_EQUIP{.userEquip = {.id = Uuid(), .lock = locked}},
                        std::move(options));
}

bool EquipData::SendStrengthen(AskOptions options) const {
    GC_STRENG_EQUIP granted{.soul = static_cast<int>(UserInfo::getOre()),
                            .gold = static_cast<int>(UserInfo::getUserGold()),
                            .force = static_cast<int>(UserInfo::Force()),
                            .userEquip = _record};
    granted.userEquip.level = Level() + 1;
    if (const int next = Level() + 1; next % 3 == 0 && next <= 12) granted.userEquip.levelAtt.push_back(next);
    return askOrPretend(CG_STRENG_EQUIP{Uuid()}, granted, std::move(options));
}

bool EquipData::SendUse(AskOptions options) const {
    options.isRepeatable = true;
    return askOrPretend(
        CG_USER_EQUIP_WEAR{Uuid()},
        GC_USER_EQUIP_WEAR{.wearId = Uuid(), .replace = "1", .force = static_cast<int>(UserInfo::Force())},
        std::move(options));
}

bool EquipData::IsRise(const record::UserOwnEquip& record) const {
    return record.equipId == 0 ? IsQualityLv() : record.equipId != Id();
}

void EquipData::take(const record::UserOwnEquip& record) {
    if (const EquipDefinition* row = equipSource().GetEquip(record.equipId)) _row = row;
    _record = record;
    readProps(record);
}

bool EquipData::Renew(const record::UserOwnEquip& record) {
    const auto place = [this] { return std::tuple(SortId(), IsUsed(), IsLock()); };
    const auto before = place();
    take(record);
    used.set(record.used == 1);
    lock.set(record.lock == 1);
    level.set(record.level, true);
    return place() != before;
}

void EquipData::StrengthenSuccess(const record::UserOwnEquip& record) {
    if (IsRise(record)) {
        take(record);
    } else {
        for (const PropertyRecord& prop : rowsOf(record.levelAtt, &EquipSource::GetStrengthProp)) {
            const auto same = [&](const PropertyRecord& held) { return held.id == prop.id; };
            if (!_strengthenProps.findIndex(same)) _strengthenProps.push(prop);
        }
    }
    // Announces the level even if it is the same, since the icons draw the quality together with the level.
    level.set(record.level, true);
}

void EquipData::SteelResult(const record::UserOwnEquip& record) {
    _steelProps.assign(rerolledProps(record.addAtt_new));
    steel.emit();
}

void EquipData::SteelSave(const record::UserOwnEquip& record) {
    _addProps.assign(rerolledProps(record.addAtt_new));
    steelSave.emit();
}

bool EquipData::CanStrengthen() const {
    logInfo("[EquipData] {}, level: {}, maxLv: {}, converId: {}", i18n::getEquip(NameId()), Level(), MaxLv(),
            ConverId());
    return HasNextStep();
}

bool EquipData::CanBeRefined() const {
    constexpr int LeastStage = 2, MostStrengthProps = 4, MostAddProps = 3;
    return Stage() >= LeastStage && Quality() >= EquipDefined::QualityTypes::Purple &&
           StrengthLength() <= MostStrengthProps && GetAddLength() <= MostAddProps;
}

const EquipCost* EquipData::Cost() const { return equipSource().GetCost(_row->cost, Level() + 1); }

EquipCost EquipData::GetCostNumbers() const { return equipSource().GetSpent(_row->cost, Level()); }
EquipSalvage EquipData::GetResolveNumber() const { return equipSource().GetSalvage(*_row, Level()); }

EquipData::Props EquipData::ConverBaseProp() const {
    const PropertyRecord* base = equipSource().GetBaseProp(_record.baseAtt);
    if (!base) return {};
    return {converted(*base, &EquipSource::GetBaseProp)};
}

EquipData::Props EquipData::ConverStrengthenProps() const {
    Props props;
    for (const PropertyRecord& prop : _strengthenProps) props.push_back(converted(prop, &EquipSource::GetStrengthProp));
    return props;
}

EquipData::Props EquipData::ConverAddProp() const {
    Props props;
    std::set<int> excludedIds;
    for (const PropertyRecord& prop : _addProps) {
        props.push_back(converted(prop, &EquipSource::GetAddProp));
        excludedIds.insert(props.back().id);
    }
    const EquipDefinition* next = ConverId() ? equipSource().GetEquip(ConverId()) : nullptr;
    while (next && static_cast<int>(props.size()) < next->addPropCount) {
        const PropertyRecord* drawn = RandomNewAddProp(*next, excludedIds);
        if (!drawn) break;
        props.push_back(*drawn);
        excludedIds.insert(drawn->id);
    }
    return props;
}

const PropertyRecord* EquipData::RandomNewAddProp(const EquipDefinition& next, std::set<int>& excludedIds) const {
    return equipSource().DrawAddProp(next.randomGroup, _addProps.items(), excludedIds, Uuid());
}

void EquipData::AddPowerMap(EquipDefined::PowerMap& fixed, EquipDefined::PowerMap& multipliers) const {
    for (const Props& props : {GetBaseProp(), _strengthenProps.items(), _addProps.items()})
        addToPower(props, fixed, multipliers);
}

void EquipData::AddSteelPowerMap(EquipDefined::PowerMap& fixed, EquipDefined::PowerMap& multipliers) const {
    for (const Props& props : {GetBaseProp(), _strengthenProps.items(), _steelProps.items()})
        addToPower(props, fixed, multipliers);
}

void EquipData::AddPropsMap(std::map<int, Sum>& sums) const {
    for (const Props& props : {GetBaseProp(), _strengthenProps.items(), _addProps.items()}) {
        for (const PropertyRecord& prop : props)
            sums.try_emplace(prop.type, Sum{0, prop.valueType}).first->second.value += prop.value;
    }
}

int EquipData::SortId() const {
    return Quality() * 1000 + Stage() * 100 + (IsLock() ? 90 : 0) + Level() + (IsUsed() ? 10000 : 0);
}
