// The props that the local player carries, and which of them the two slots of the props menu show. The server decides
// whether a use happens: counts and cool-downs change only with its answer.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/battle/items/BattlePropData.h"

struct CarriedItem;
struct GC_CREATE_GRENADE_ZONE;

class BattlePropsModule {
public:
    using Prop = std::shared_ptr<BattlePropData>;

    // Prop ids, 0 for an empty slot; and the number of kinds that aren't used up.
    Property<int> slotA;
    Property<int> slotB;
    Property<int> typeNum;

    int SlotA() const { return slotA.get(); }
    int SlotB() const { return slotB.get(); }
    int TypesNum() const { return typeNum.get(); }

    // Takes the item's count, which is the whole number now carried.
    void PickUp(const CarriedItem& itemData, const MapItemData& itemSource);
    // Starts the cool-down, and shows the next kind when this was the last piece.
    void OnReceiveUseProp(const GC_CREATE_GRENADE_ZONE& item);
    // Shows the next kind in the prop's slot.
    void Change(const Prop& prop);
    void OnUpdate(float dt);
    // Empties the module, and hides the aim.
    void Clean();
    // The same, but what `pickUpAll` picks up again keeps its slot and its cool-down.
    void Refill(const std::function<void()>& pickUpAll);

    // Null for a kind that was never carried.
    Prop GetProp(int id) const;
    // In the order of the first pick-up, with the index from 1, until `fn` returns true.
    void ForEach(const std::function<bool(const Prop& prop, int index)>& fn) const;
    // A log line about every kind.
    void Dump() const;
    static std::string_view PropName(int id);

private:
    Property<int>& _SlotId(int slot) { return slot == BattlePropData::SlotA ? slotA : slotB; }
    void _CountTypes();
    void _FillSlot(int slot);
    // What the slot has shown takes the prop's former place.
    void _Place(BattlePropData& prop, int slot);
    Prop _Next(const BattlePropData& prop) const;

    std::vector<Prop> _props;
    std::vector<Prop> _cooling;
    std::vector<Prop> _former; // during `Refill`
};
