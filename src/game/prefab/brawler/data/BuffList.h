// A list of active buffs, and what the dungeon's and the battle's owners of one both do with it.
#pragma once

#include <memory>
#include <vector>

#include "varogame/BindArray.h"

class BrawlerBuff;

using BuffList = BindArray<std::shared_ptr<BrawlerBuff>>;

// The first with that definition, or null.
std::shared_ptr<BrawlerBuff> findBuff(const BuffList& buffs, int buffId);
// Counts the durations down, and answers the buffs that have run out, the latest first. It removes none, because a
// buff's finish callbacks may push and remove others.
std::vector<std::shared_ptr<BrawlerBuff>> countBuffsDown(const BuffList& buffs, float tick);
