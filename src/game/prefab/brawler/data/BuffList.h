// A list of active buffs, and the functions that its owners in the dungeon and in the battle share.
#pragma once

#include <memory>
#include <vector>

#include "varogame/BindArray.h"

class BrawlerBuff;

using BuffList = BindArray<std::shared_ptr<BrawlerBuff>>;

// The first with that definition, or null.
std::shared_ptr<BrawlerBuff> findBuff(const BuffList& buffs, int buffId);
// Counts the durations down, and returns the buffs that have run out, the latest first. It doesn't remove them, because
// a buff's finish callbacks may push and remove other buffs.
std::vector<std::shared_ptr<BrawlerBuff>> countBuffsDown(const BuffList& buffs, float tick);
