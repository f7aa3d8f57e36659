#include "game/ui/equipment/data/EquipModule.h"

#include <cmath>

#include "app/belongings/Belongings.h"
#include "app/events/InventoryEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/VideoEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/Enums.h"
#include "game/debug/KestDebug.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/Globe.h"

namespace {
// Whether the server has refused. If so, tells the player why.
bool refused(const std::string& errMsg) {
    if (!errMsg.empty()) Toast::show(LocalText(errMsg));
    return !errMsg.empty();
}

int countSuit(const EquipModule::Equips& equips, int suitId) {
    return static_cast<int>(
        std::count_if(equips.begin(), equips.end(), [&](const auto& equip) { return equip->SuitId() == suitId; }));
}

// The module applies the reply.
void askForCells() {
    const auto cells = [] {
        const auto* module = Globe::get<EquipModule>();
        return module ? module->Capacity() : 0;
    };
    askServer<GC_WATCH_ADV_ADD_GRID>(CG_WATCH_ADV_ADD_GRID{}, [] {}, {.mark = cells});
}

const SkinDataManager& heroes() { return SkinDataManager::getInstance(); }

auto hasId(std::string_view uuid) {
    return [uuid](const EquipModule::Equip& equip) { return equip->Uuid() == uuid; };
}
} // namespace

EquipModule::EquipModule() {
    for (Equips* shown : {&_free, &_wear, &_strengthenArray}) shown->eventEnabled();
    _events += EventManager::addEventListener<GC_GET_USER_EQUIP_LIST>(this, &EquipModule::_OnReceiveList);
    _events += EventManager::addEventListener<GC_USER_EQUIP_WEAR>(this, &EquipModule::_OnReceiveUseEvent);
    _events += EventManager::addEventListener<GC_STRENG_EQUIP>(this, &EquipModule::_OnReceiveStrengReply);
    _events += EventManager::addEventListener<EquipUpgradeFinish>(
        [this](const EquipUpgradeFinish& event) { _OnReceiveStreng(*event.data); });
    _events += EventManager::addEventListener<GC_RESOLVE_EQUIP>(this, &EquipModule::_OnReceiveResolve);
    _events += EventManager::addEventListener<GC_LOCK_EQUIP>(this, &EquipModule::_OnReceiveLockState);
    _events += EventManager::addEventListener<GC_WATCH_ADV_ADD_GRID>(this, &EquipModule::_OnReceiveAddGrid);
    _events += EventManager::addEventListener<GC_ADD_EQUIP_ENTITY>(this, &EquipModule::_OnReceiveMailAddEquip);
    _events += EventManager::addEventListener<GC_ONEKEYCLEAREQUIP_INFO>(this, &EquipModule::_OnReceiveSteelProps);
    _events += EventManager::addEventListener<GC_ONEKEYCLEAREQUIP_SAVE>(this, &EquipModule::_OnReceiveSaveSteelProps);
    // The red tip depends on what the player can afford.
    const auto refreshTip = [] { MainViewModule::get()._OnReceiveEequipState(); };
    _events += EventManager::addEventListener<CHANGE_GOLD>(refreshTip);
    _events += EventManager::addEventListener<CHANGE_ORE>(refreshTip);
    _events += EventManager::addEventListener<VIDEO_PACK>(this, &EquipModule::_OnSendAddPack);
    _events += EventManager::addEventListener<VIDEO_PACK_TOPON>(this, &EquipModule::_OnSendAddPackTopon);
}

// --- The owned list.

void EquipModule::GetList() {
    _hasListChanged = false;
    _listed.clear();
    _pageHeads.clear();
    _page = 0;
    _SendGetList();
}

void EquipModule::_SendGetList() {
    if (!_debug) return SendCG_GET_USER_EQUIP_LIST({.page = _page});
    const auto page = KestDebug::ReadData(fmt::format("debug/EquipList_{}.json", _page));
    _OnReceiveList(MessageJson::fromJson<GC_GET_USER_EQUIP_LIST>(page.value_or(Json())));
}

void EquipModule::_OnReceiveList(const GC_GET_USER_EQUIP_LIST& reply) {
    _capacityMax = reply.gridMax;
    capacity.set(reply.gridNum);
    _leftAdvTimes = reply.watchAdvs;
    UserInfo::setOre(reply.soul);
    // The reply doesn't say which page it is. A page that has come before answers an earlier `GetList`.
    const bool isRepeated = !reply.userEquip.empty() && !_pageHeads.insert(reply.userEquip.front().id).second;
    for (const record::UserOwnEquip& record : reply.userEquip) _Keep(record);
    if (isRepeated) return;
    if (++_page < reply.totlePage) return _SendGetList();
    _page = 0;
    _OnGetListFinish();
}

// A known piece stays the same object: a screen may be showing it.
void EquipModule::_Keep(const record::UserOwnEquip& record) {
    _listed.insert(record.id);
    if (const int known = _all.findIndex(hasId(record.id))) {
        _hasListChanged |= _all.at(known)->Renew(record);
    } else if (Equip equip = EquipData::Create(record)) {
        _all.push(std::move(equip));
        _hasListChanged = true;
    }
}

void EquipModule::_OnGetListFinish() {
    const std::vector<Equip> known = _all.items();
    for (const Equip& equip : known) {
        const bool isOwned = _listed.contains(equip->Uuid());
        if (!isOwned) {
            equip->ResolveState();
            _hasListChanged |= _all.remove(equip);
        }
        if (!isOwned || !equip->IsUsed()) _wear.remove(equip);
    }
    // Only now, when the former pieces have left their places.
    for (const Equip& equip : _all) {
        if (equip->IsUsed() && !_wear.indexOf(equip)) _wear.push(equip);
    }
    GameInfo::KeepEquipNew(_listed);
    _UpdateWearPower();
    _UpdateFreePower();
    _UpdateCounts();
    if (_hasListChanged) EventManager::dispatchEvent(EquipmentReload{});
    if (const auto callback = std::exchange(_getArrayFinish, {})) callback();
}

template <class Test>
EquipModule::Equips& EquipModule::rebuild(Equips& list, Test belongs) {
    std::vector<Equip> chosen;
    std::copy_if(_all.begin(), _all.end(), std::back_inserter(chosen), belongs);
    std::stable_sort(chosen.begin(), chosen.end(),
                     [](const Equip& a, const Equip& b) { return a->SortId() > b->SortId(); });
    list.assign(std::move(chosen));
    return list;
}

EquipModule::Equips& EquipModule::Free() {
    _UpdateWearPower();
    _UpdateFreePower();
    return rebuild(_free, [](const Equip& equip) { return !equip->IsUsed(); });
}

EquipModule::Equips& EquipModule::StrengthenArray() {
    return rebuild(_strengthenArray, [](const Equip& equip) { return equip->HasNextStep(); });
}

EquipModule::Equips& EquipModule::SteelArray() {
    rebuild(_steelArray, [](const Equip& equip) { return equip->CanBeRefined(); });
    for (const Equip& equip : _steelArray) equip->SteelNormal();
    return _steelArray;
}

EquipModule::Equips& EquipModule::Resolve() {
    for (const Equip& equip : _all) equip->ResolveNormal();
    rebuild(_resolveArray, [](const Equip& equip) { return !equip->IsUsed() && !equip->IsLock(); });
    resolveSelectCount.set(0);
    return _resolveArray;
}

void EquipModule::SetOtherEquips(const std::vector<record::UserOwnEquip>& records) {
    std::vector<Equip> equips;
    for (const record::UserOwnEquip& record : records) {
        if (Equip equip = EquipData::Create(record)) equips.push_back(std::move(equip));
    }
    for (const Equip& equip : equips) equip->SeeOther();
    std::stable_sort(equips.begin(), equips.end(),
                     [](const Equip& a, const Equip& b) { return a->Location() > b->Location(); });
    _otherEquips.assign(std::move(equips));
}

EquipModule::Equip EquipModule::Get(std::string_view uuid) const {
    if (const int index = _all.findIndex(hasId(uuid))) return _all.at(index);
    logError("[EquipModule] no equipment {}", uuid);
    return nullptr;
}

EquipModule::Equip EquipModule::GetWearEquip(int location) const {
    const int index = _wear.findIndex([&](const Equip& equip) { return equip->Location() == location; });
    return index ? _wear.at(index) : nullptr;
}

void EquipModule::_UpdateCounts() {
    fillCount.set(_all.length() - _wear.length());
    MainViewModule::get()._OnReceiveEequipState();
}

// --- Selections.

void EquipModule::StrengthenSelect(const EquipData* equip) {
    if (!equip) {
        if (_strengthenArray.isEmpty()) return;
        const Equip first = _strengthenArray.at(1);
        first->StrengthenSelect();
        return EventManager::dispatchEvent(EquipmentStrengthenSelect{first.get()});
    }
    for (const Equip& other : _strengthenArray) other->select2.set(other->Uuid() == equip->Uuid());
}

void EquipModule::SteelSelect(const EquipData* equip) {
    for (const Equip& other : _steelArray) other->select4.set(equip && other->Uuid() == equip->Uuid());
}

EquipModule::Equip EquipModule::GetSteelSelectEquip() {
    if (_steelArray.isEmpty()) return nullptr;
    const int selected = _steelArray.findIndex([](const Equip& equip) { return equip->GetSteelSelectState(); });
    const Equip& equip = _steelArray.at(std::max(1, selected));
    equip->SteelSelect();
    return equip;
}

void EquipModule::ResolveSelectGroup(int quality, EquipDefined::SelectState state) {
    const bool tick = state == EquipDefined::SelectState::Select;
    int count = ResolveSelectCount();
    for (const Equip& equip : _resolveArray) {
        if (equip->Quality() != quality) continue;
        if (!tick && count <= 0) break;
        if (tick && count >= EquipDefined::SelectMax) {
            Toast::show("当前分解装备数量已达上限，请分次分解");
            break;
        }
        if (equip->GetResolveSelectState() == tick) continue;
        equip->select3.set(tick);
        count += tick ? 1 : -1;
    }
    resolveSelectCount.set(count);
}

void EquipModule::UpdateResolveSelect(EquipData& equip) {
    const bool tick = !equip.GetResolveSelectState();
    if (tick && ResolveSelectCount() >= EquipDefined::SelectMax) return;
    equip.select3.set(tick);
    resolveSelectCount.set(std::max(0, ResolveSelectCount() + (tick ? 1 : -1)));
}

EquipCost EquipModule::GetResolveNumber() const {
    int64_t ore = 0;
    double gold = 0;
    for (const Equip& equip : _resolveArray) {
        if (!equip->GetResolveSelectState()) continue;
        const EquipSalvage salvage = equip->GetResolveNumber();
        ore += salvage.ore;
        gold += salvage.gold;
    }
    return {ore, static_cast<int64_t>(std::floor(gold))};
}

std::vector<EquipModule::Equip> EquipModule::GetHeighSelectResolve() const {
    std::vector<Equip> equips;
    std::copy_if(_resolveArray.begin(), _resolveArray.end(), std::back_inserter(equips), [](const Equip& equip) {
        return equip->GetResolveSelectState() &&
               (equip->Quality() >= EquipDefined::QualityTypes::Red || equip->Level() > 0);
    });
    return equips;
}

// --- Power.

int EquipModule::powerOf(const EquipData& equip, const std::vector<PropertyRecord>& hero, const Equips& worn,
                         PowerAdder add) const {
    EquipDefined::PowerMap fixed;
    EquipDefined::PowerMap multipliers;
    const int place = equip.Location();
    EquipDefined::AddHeroPowerMap(hero, fixed, multipliers);
    for (const Equip& other : worn) {
        if (other->Location() != place) other->AddPowerMap(fixed, multipliers);
    }
    const int before = EquipDefined::SumAllProps(fixed, multipliers) + EquipDefined::SuitPower(worn.items(), place);
    (equip.*add)(fixed, multipliers);
    return EquipDefined::SumAllProps(fixed, multipliers) + EquipDefined::SuitPower(worn.items(), place, &equip) -
           before;
}

int EquipModule::GetPower(const EquipData& equip) const {
    return powerOf(equip, heroes().UsingHeroProps(), _wear, &EquipData::AddPowerMap);
}

int EquipModule::GetOtherPower(const EquipData& equip) const {
    return powerOf(equip, heroes().OtherHeroProps(), _otherEquips, &EquipData::AddPowerMap);
}

int EquipModule::GetSteelPower(const EquipData& equip) const {
    return powerOf(equip, heroes().UsingHeroProps(), _wear, &EquipData::AddSteelPowerMap);
}

int EquipModule::GetWearPower(int location) const {
    const auto found = _wearPower.find(location);
    return found == _wearPower.end() ? 0 : found->second;
}

int EquipModule::WearCount(const EquipData& equip) const { return countSuit(_wear, equip.SuitId()); }
int EquipModule::OtherWearCount(const EquipData& equip) const { return countSuit(_otherEquips, equip.SuitId()); }

void EquipModule::_UpdateWearPower() {
    _wearPower.clear();
    for (const Equip& equip : _wear) _wearPower[equip->Location()] = GetPower(*equip);
}

void EquipModule::_UpdateFreePower() {
    for (const Equip& equip : _all) {
        equip->SetIsUp(!equip->IsUsed() && GetPower(*equip) > GetWearPower(equip->Location()));
    }
}

bool EquipModule::CheckRedTips() const {
    return std::any_of(_all.begin(), _all.end(), [](const Equip& equip) {
        if (equip->IsNew()) return true;
        const EquipCost* cost = equip->IsUsed() ? equip->Cost() : nullptr;
        return cost && cost->gold <= UserInfo::getUserGold() && cost->ore <= UserInfo::getOre();
    });
}

bool EquipModule::CanFillPlace() const {
    return std::any_of(_all.begin(), _all.end(),
                       [this](const Equip& equip) { return !equip->IsUsed() && !GetWearEquip(equip->Location()); });
}

// --- The server's replies.

void EquipModule::_OnReceiveUseEvent(const GC_USER_EQUIP_WEAR& reply) {
    if (refused(reply.errMsg)) return;
    UserInfo::SetForce(reply.force);
    if (const Equip equip = Get(reply.wearId); equip && !equip->IsUsed()) {
        // 0 if the piece has come since the bag was built.
        const int index = _free.indexOf(equip);
        if (const Equip old = GetWearEquip(equip->Location())) {
            _Uninstall(old);
            if (!_free.modify(old, index)) _free.push(old);
        } else {
            _free.removeAt(index);
        }
        _wear.push(equip);
        equip->UseSuccess();
    }
    _UpdateWearPower();
    _UpdateFreePower();
    _UpdateCounts();
}

void EquipModule::_Uninstall(const Equip& equip) {
    equip->UninstallSuccess();
    _wear.remove(equip);
    _wearPower[equip->Location()] = 0;
}

Connection EquipModule::OnStrengthened(std::function<void(const GC_STRENG_EQUIP&)> screen) {
    return _strengthened.connect(std::move(screen));
}

void EquipModule::_OnReceiveStrengReply(const GC_STRENG_EQUIP& reply) {
    if (_strengthened.size() > 0) return _strengthened.emit(reply);
    if (!refused(reply.errMsg)) _OnReceiveStreng(reply);
}

void EquipModule::_OnReceiveStreng(const GC_STRENG_EQUIP& reply) {
    UserInfo::SetForce(reply.force);
    if (const Equip equip = Get(reply.userEquip.id)) {
        equip->StrengthenSuccess(reply.userEquip);
        if (!equip->HasNextStep()) _strengthenArray.remove(equip);
    }
    _UpdateCounts();
}

bool EquipModule::SendResolve(AskOptions options) {
    std::vector<std::string> ids;
    for (const Equip& equip : _resolveArray) {
        if (equip->GetResolveSelectState()) ids.push_back(equip->Uuid());
    }
    if (!_debug) {
        // The reply is applied below, whoever asked.
        return askServer<GC_RESOLVE_EQUIP>(
            CG_RESOLVE_EQUIP{.ids = std::move(ids)}, [] {}, std::move(options));
    }
    const EquipCost earned = GetResolveNumber();
    EventManager::dispatchEvent(GC_RESOLVE_EQUIP{.soul = static_cast<int>(UserInfo::getOre() + earned.ore),
                                                 .gold = static_cast<int>(UserInfo::getUserGold() + earned.gold),
                                                 .ids = std::move(ids)});
    return true;
}

void EquipModule::_OnReceiveResolve(const GC_RESOLVE_EQUIP& reply) {
    // Sent even after a refusal, so that the salvage panel comes to rest.
    if (refused(reply.errMsg)) return EventManager::dispatchEvent(EquipmentReload{});
    _resolveArray.eventEnabled(false);
    EquipSalvage earned;
    for (const std::string& id : reply.ids) {
        const int index = _all.findIndex(hasId(id));
        if (!index) continue;
        const EquipSalvage yield = _all.at(index)->GetResolveNumber();
        earned.ore += yield.ore;
        earned.gold += yield.gold;
        GameInfo::SetEquipNew(id, false);
        _all.at(index)->ResolveState();
        _all.removeAt(index);
    }
    _UpdateCounts();
    EventManager::dispatchEvent(EquipmentReload{});
    Belongings::bookReply(reply.Name, {}, {.gold = reply.gold, .dust = reply.soul});
    EventManager::dispatchEvent(
        EQUIPS_SALVAGED{.gold = static_cast<int>(earned.gold), .dust = static_cast<int>(earned.ore)});
}

void EquipModule::_OnReceiveLockState(const GC_LOCK_EQUIP& reply) {
    if (refused(reply.errMsg)) return;
    if (const Equip equip = Get(reply.userEquip.id)) equip->lock.set(reply.userEquip.lock == 1);
}

void EquipModule::_OnReceiveAddGrid(const GC_WATCH_ADV_ADD_GRID& reply) {
    if (!refused(reply.errMsg)) capacity.set(reply.gridNum);
}

void EquipModule::_OnReceiveMailAddEquip(const GC_ADD_EQUIP_ENTITY& reply) {
    for (const record::UserOwnEquip& record : reply.userEquips) {
        GameInfo::SetEquipNew(record.id, true);
        _Keep(record);
    }
    _UpdateCounts();
    EventManager::dispatchEvent(EquipmentReload{});
}

void EquipModule::_OnReceiveSteelProps(const GC_ONEKEYCLEAREQUIP_INFO& reply) {
    if (refused(reply.errMsg)) return;
    if (const Equip equip = Get(reply.userEquip.id)) equip->SteelResult(reply.userEquip);
}

void EquipModule::_OnReceiveSaveSteelProps(const GC_ONEKEYCLEAREQUIP_SAVE& reply) {
    if (refused(reply.errMsg)) return;
    logInfo("[EquipModule] power changes by {}", reply.force - UserInfo::Force());
    UserInfo::SetForce(reply.force);
    if (const Equip equip = Get(reply.userEquip.id)) equip->SteelSave(reply.userEquip);
}

void EquipModule::_OnSendAddPack(const VIDEO_PACK& event) {
    if (event.video.isOver()) askForCells();
}

void EquipModule::_OnSendAddPackTopon(const VIDEO_PACK_TOPON& event) {
    if (event.video.isRewarded()) askForCells();
}
