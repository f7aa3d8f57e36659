// The bodies in which an attack hurts whoever it touches, at intervals. Walls protect nobody from it.
#pragma once

#include "game/prefab/bullet/model/Dwellers.h"

class BrawlerData;

class HitArea {
public:
    // Belongs to an element, which clears it in its `_OnExit`. `interval` is in updates.
    HitArea(BasePrefab& owner, int interval) : _owner(owner), _interval(interval) {}

    // On the body root; whoever adds them places them.
    BaseDynamicBody& AddCircle(const BrawlerData& caster, float radius);
    BaseDynamicBody& AddBox(const BrawlerData& caster, Size size);
    void Clear();

    // Counts one update, and calls `hit(const Dwellers::Dweller&)` for each who is due.
    template <class Hit>
    void Update(Hit hit) {
        _dwellers.Update(_interval, hit);
    }

private:
    BaseDynamicBody& _AddBody();

    BasePrefab& _owner;
    int _interval;
    std::vector<std::shared_ptr<BaseDynamicBody>> _bodies;
    Dwellers _dwellers;
};
