// One active buff of a brawler, with the values that it contributes to move speed and attack speed.
#pragma once

#include <functional>
#include <vector>

#include "game/prefab/brawler/BrawlerDefined.h"
#include "game/tables/GameData.h"
#include "varogame/Property.h"

class BrawlerBuffValue {
public:
    BrawlerBuffValue(int index, const BuffValueDefinition& record) : _index(index), _record(record) {}

    // The same for every value of one buff.
    int Index() const { return _index; }
    BrawlerDefined::BuffTypes Type() const { return BrawlerDefined::BuffTypes{_record.type}; }
    BrawlerDefined::BuffValueTypes Stack() const { return BrawlerDefined::BuffValueTypes{_record.stack}; }
    BrawlerDefined::BuffSign Sign() const { return BrawlerDefined::BuffSign{_record.sign}; }
    double Value() const { return _record.value; }
    int Order() const { return _record.order; }
    // Takes effect at the list's next UpdateBuffValue.
    void ChangeValue(double value) { _record.value = value; }

private:
    int _index;
    BuffValueDefinition _record;
};

class BrawlerBuff {
public:
    // `id` is a running number within the owning list.
    BrawlerBuff(int id, const BuffDefinition& definition);

    int Id() const { return _id; }
    int BuffId() const { return _definition.id; }
    BrawlerDefined::BuffStackTypes StackType() const { return BrawlerDefined::BuffStackTypes{_definition.stack}; }
    bool Forever() const { return _definition.forever; }
    bool Effect() const { return _definition.effect; }
    bool InBar() const { return _definition.inBar; }
    bool IsSkill() const { return _definition.skill; }
    float MaxDuration() const { return _definition.duration; }

    const std::vector<BrawlerBuffValue>& Array() const { return _values; }
    // The first of the type, or null.
    BrawlerBuffValue* GetValue(BrawlerDefined::BuffTypes type);

    // Only the battle mode uses this value.
    int ServerValue() const { return _serverValue; }
    void SetServerValue(int value) { _serverValue = value; }
    int Stack() const { return stack.get(); }
    void SetStack(int count) { stack.set(count); }

    // Of a StackCount buff; it doesn't scale the values.
    int Count() const { return _count; }
    void SetCount(int count) { _count = count; }

    // Seconds left.
    float Duration() const { return _duration; }
    void SetDuration(float seconds) { _duration = seconds; }
    void SubDuration(float tick);

    // The callbacks run once, in the order added, when the buff is removed.
    void AddCallFunc(std::function<void()> callFunc) { _callFuncs.push_back(std::move(callFunc)); }
    void Finish();

    Property<int> stack;

private:
    int _id;
    BuffDefinition _definition;
    std::vector<BrawlerBuffValue> _values;
    std::vector<std::function<void()>> _callFuncs;
    float _duration;
    int _serverValue = 0;
    int _count = 1;
};
