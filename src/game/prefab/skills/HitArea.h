// The bodies in which a monster's attack hurts the own player when they touch him, and at intervals from then on. Walls
// protect nobody from it. A dead monster's bodies hurt nobody.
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
    // What WarnMarks::Disc covers.
    BaseDynamicBody& AddDisc(const BrawlerData& caster, Size size);
    void Clear();

    // Counts one update, and reports the hits that are due.
    void Update(const BrawlerData& caster, int launcherId);

    // Tells the server that the living caster has hit this brawler. Each client speaks for its own player only.
    static void ReportHit(const BrawlerData& caster, int launcherId, int64_t brawlerId);

private:
    BaseDynamicBody& _AddBody();

    BasePrefab& _owner;
    int _interval;
    std::vector<std::shared_ptr<BaseDynamicBody>> _bodies;
    Dwellers _dwellers;
};
