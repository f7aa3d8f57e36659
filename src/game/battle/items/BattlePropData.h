// One kind of prop that the local player carries: how many, which slot of the props menu shows it, and its cool-down.
#pragma once

#include "engine/Geometry.h"
#include "game/tables/GameData.h"
#include "varogame/Property.h"

class BattlePropData {
public:
    // Slots of the props menu; 0 is none.
    static constexpr int SlotA = 1, SlotB = 2;

    BattlePropData(const BattlePropDefinition& definition, int index) : _definition(definition), _index(index) {}

    // Watched by the slot's button. The cool-down is in whole seconds, rounded up.
    Property<int> count;
    Property<int> cdTimer;

    int Id() const { return _definition.id; }
    // The place in the module's list, from 1.
    int Index() const { return _index; }
    int Slot() const { return _slot; }
    bool IsShow() const { return _slot != 0; }
    void Show(int slot) { _slot = slot; }
    void Hide() { _slot = 0; }

    int TypeUse() const { return _definition.typeUse; }
    float Cd() const { return _definition.cd; }
    float Range() const { return _definition.range; }
    float Explosion() const { return _definition.explosion; }
    int Capacity() const { return _definition.capacity; }
    float Duration() const { return _definition.duration; }

    int Count() const { return count.get(); }
    void SetCount(int n) { count.set(n); }
    bool Empty() const { return Count() <= 0; }

    // The exact rest, in seconds.
    float CdTimer() const { return _restCd; }
    bool IsCD() const { return _restCd > 0; }
    void SetCdTimer(float seconds);
    void SubCdTimer(float seconds) { SetCdTimer(_restCd - seconds); }

    // The server has confirmed a use.
    void OnUse();

    // Where to throw, on the map; (0, 0) is nowhere. `SetAuto` tells whether the aim was automatic.
    void SetThrowPoint(float x, float y) { _throwPoint = {x, y}; }
    void SetAuto(bool v) { _isAuto = v; }
    // Asks the server for the use. Nothing changes here before its answer.
    void SendUsePropMsg() const;

private:
    const BattlePropDefinition& _definition;
    int _index;
    int _slot = 0;
    float _restCd = 0;
    Vec2 _throwPoint;
    bool _isAuto = false;
};
