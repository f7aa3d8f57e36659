// The client's mirror of the player's equipment. Every login puts a new one into `Globe`:
//     if (auto* module = Globe::get<EquipModule>()) module->Free();
// It applies the server's replies; screens bind to its lists and pieces. A refusal is shown and changes nothing.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "app/messages_cn/AccountRecords.h"
#include "game/ui/equipment/data/EquipData.h"

struct GC_ADD_EQUIP_ENTITY;
struct GC_GET_USER_EQUIP_LIST;
struct GC_LOCK_EQUIP;
struct GC_ONEKEYCLEAREQUIP_INFO;
struct GC_ONEKEYCLEAREQUIP_SAVE;
struct GC_RESOLVE_EQUIP;
struct GC_STRENG_EQUIP;
struct GC_USER_EQUIP_WEAR;
struct GC_WATCH_ADV_ADD_GRID;
struct VIDEO_PACK;
struct VIDEO_PACK_TOPON;

class EquipModule {
public:
    using Equip = std::shared_ptr<EquipData>;
    using Equips = BindArray<Equip>;

    static std::shared_ptr<EquipModule> Create() { return std::make_shared<EquipModule>(); }
    EquipModule();

    // Called when the whole list has arrived.
    void RegisterGetListEvent(std::function<void()> callback) { _getArrayFinish = std::move(callback); }
    // Asks for the owned pieces, one page after the other. This works at any time, even while pages are still coming.
    // The known pieces stay until all pages have come.
    void GetList();
    // Stops listening to the server; the lists stay.
    void Destroy() { _events.clear(); }
    // Without a server: the list comes from a file and every request is granted at once.
    bool Debug() const { return _debug; }
    void SetDebug(bool debug) { _debug = debug; }

    // --- The lists. They share their objects and belong to the module. The four that are rebuilt begin with the best.

    Equips& All() { return _all; }
    // At most one for each place.
    Equips& Wear() { return _wear; }
    // Rebuilds the bag, and marks the pieces that are better than the worn ones.
    Equips& Free();
    Equips& StrengthenArray();
    Equips& SteelArray();
    int SteelLength() const { return _steelArray.length(); }
    // Rebuilds the list for salvage, with nothing ticked.
    Equips& Resolve();
    // Another player's.
    void SetOtherEquips(const std::vector<record::UserOwnEquip>& records);
    Equips& OtherEquips() { return _otherEquips; }

    // By the piece's id. Null, and logged, for an unknown one.
    Equip Get(std::string_view uuid) const;
    Equip GetWearEquip(int location) const;

    // --- The bag, worn pieces not counted.

    Property<int> capacity;
    Property<int> fillCount;
    int Capacity() const { return capacity.get(); }
    int FillCount() const { return fillCount.get(); }
    int FreeCount() const { return Capacity() - FillCount(); }
    bool IsBagLargest() const { return _capacityMax > 0 && Capacity() >= _capacityMax; }

    // --- Selections.

    // Null selects the first and dispatches `EquipmentStrengthenSelect`.
    void StrengthenSelect(const EquipData* equip);
    void SteelSelect(const EquipData* equip);
    // Selects the first when none is. Null for an empty list.
    Equip GetSteelSelectEquip();
    Property<int> resolveSelectCount;
    void SetResolveSelectCount(int count) { resolveSelectCount.set(count); }
    int ResolveSelectCount() const { return resolveSelectCount.get(); }
    // Ticks or unticks a whole quality.
    void ResolveSelectGroup(int quality, EquipDefined::SelectState state);
    void UpdateResolveSelect(EquipData& equip);
    EquipCost GetResolveNumber() const;
    // The ticked pieces that the player may regret losing.
    std::vector<Equip> GetHeighSelectResolve() const;
    // False when nothing was sent.
    bool SendResolve(AskOptions options = {});

    // While a screen holds the connection, it receives every reply to a strengthening, refusals included, and passes
    // each success on once by `EquipUpgradeFinish`. Without a screen, the module applies the reply at once.
    Connection OnStrengthened(std::function<void(const GC_STRENG_EQUIP&)> screen);

    // --- Power: how much a piece adds to that of the hero and the other worn pieces.

    int GetPower(const EquipData& equip) const;
    int GetOtherPower(const EquipData& equip) const;
    // With the offered re-roll.
    int GetSteelPower(const EquipData& equip) const;
    int GetWearPower(int location) const;
    // Worn pieces of the same suit.
    int WearCount(const EquipData& equip) const;
    int OtherWearCount(const EquipData& equip) const;

    // --- Tips.

    // Something is new, or a worn piece can be strengthened.
    bool CheckRedTips() const;
    // The bag holds something for a place where nothing is worn.
    bool CanFillPlace() const;
    void OpenSteelTips() { _isShowSteel = true; }
    void CloseSteelTips() { _isShowSteel = false; }
    bool SteelTips() const { return _isShowSteel; }

private:
    using PowerAdder = void (EquipData::*)(EquipDefined::PowerMap&, EquipDefined::PowerMap&) const;

    void _SendGetList();
    void _OnReceiveList(const GC_GET_USER_EQUIP_LIST& reply);
    void _Keep(const record::UserOwnEquip& record);
    void _OnGetListFinish();
    void _OnReceiveUseEvent(const GC_USER_EQUIP_WEAR& reply);
    void _OnReceiveStrengReply(const GC_STRENG_EQUIP& reply);
    void _OnReceiveStreng(const GC_STRENG_EQUIP& reply);
    void _OnReceiveResolve(const GC_RESOLVE_EQUIP& reply);
    void _OnReceiveLockState(const GC_LOCK_EQUIP& reply);
    void _OnReceiveAddGrid(const GC_WATCH_ADV_ADD_GRID& reply);
    void _OnReceiveMailAddEquip(const GC_ADD_EQUIP_ENTITY& reply);
    void _OnReceiveSteelProps(const GC_ONEKEYCLEAREQUIP_INFO& reply);
    void _OnReceiveSaveSteelProps(const GC_ONEKEYCLEAREQUIP_SAVE& reply);
    void _OnSendAddPack(const VIDEO_PACK& event);
    void _OnSendAddPackTopon(const VIDEO_PACK_TOPON& event);
    void _Uninstall(const Equip& equip);
    void _UpdateWearPower();
    void _UpdateFreePower();
    void _UpdateCounts();
    template <class Test>
    Equips& rebuild(Equips& list, Test belongs);
    int powerOf(const EquipData& equip, const std::vector<PropertyRecord>& hero, const Equips& worn,
                PowerAdder add) const;

    bool _debug = false;
    bool _hasListChanged = false;
    int _page = 0;
    std::set<std::string> _listed; // the ids that have come since the list was asked for
    std::set<std::string> _pageHeads;
    int _capacityMax = 0;
    int _leftAdvTimes = 0;
    Equips _all;
    Equips _free;
    Equips _wear;
    Equips _otherEquips;
    Equips _strengthenArray;
    Equips _steelArray;
    Equips _resolveArray;
    std::map<int, int> _wearPower;
    std::function<void()> _getArrayFinish;
    bool _isShowSteel = false;
    Signal<const GC_STRENG_EQUIP&> _strengthened;
    Connections _events;
};
