// The damage numbers of a dungeon: decides what a hit shows, and keeps a burst of hits from filling the screen.
#pragma once

#include <deque>

#include "engine/Weak.h"

class BrawlerPrefab;
struct GC_CHANGE_HP;

// The `hitType` of GC_CHANGE_HP.
namespace HpChangeTypes {
constexpr int SkillHeal = 5, Bonus = 6, InstantKill = 7, Suicide = 8;
constexpr int Cyclone = 9, Burn = 10, Frozen = 11, Electric = 12, Poison = 14;
} // namespace HpChangeTypes

class BattleHpEffectManager {
public:
    // Shows nothing unless both brawlers are there. Some hits also add an effect to the injured one.
    void PushSub(const BrawlerPrefab* injuredBrawler, const BrawlerPrefab* attackBrawler, const GC_CHANGE_HP& data);
    // Numbers that still move end by themselves.
    void Clean() { _numbers.clear(); }

private:
    std::deque<Weak<Node>> _numbers; // the oldest first
};
