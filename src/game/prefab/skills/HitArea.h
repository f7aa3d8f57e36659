// The bodies of a monster's attack. They hurt the local player on contact, and then at intervals. Walls don't protect
// the player from them. A dead monster's bodies hurt nobody.
#pragma once

#include "game/prefab/bullet/model/Dwellers.h"

class BrawlerData;

class HitArea {
public:
    // `owner` is the element that holds this area. It must clear the area in its `_OnExit`. `interval` is in updates.
    HitArea(BasePrefab& owner, int interval) : _owner(owner), _interval(interval) {}

    // The new body is on the body root. The caller places it.
    BaseDynamicBody& AddCircle(const BrawlerData& caster, float radius);
    BaseDynamicBody& AddBox(const BrawlerData& caster, Size size);
    // Covers the same ground as WarnMarks::Disc.
    BaseDynamicBody& AddDisc(const BrawlerData& caster, Size size);
    void Clear();

    // Counts one update, and reports the hits that are due.
    void Update(const BrawlerData& caster, int launcherId);

    // Tells the server that the living caster has hit this brawler. Each client reports only the hits on its own
    // player.
    static void ReportHit(const BrawlerData& caster, int launcherId, int64_t brawlerId);

private:
    BaseDynamicBody& _AddBody();

    BasePrefab& _owner;
    int _interval;
    std::vector<std::shared_ptr<BaseDynamicBody>> _bodies;
    Dwellers _dwellers;
};
