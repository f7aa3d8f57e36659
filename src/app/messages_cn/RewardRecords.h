// What the server grants or offers, as many features' messages carry it.
#pragma once

#include "app/messages_cn/Declare.h"

// `changeGold` is paid in place of an item already owned. In the share ladders `quality` is the progress needed.
RECORD(BoxItem, (Int, id), (Int, count), (Int, quality), (Int, changeGold), (Byte, itemType), (Byte, owned))
// `state`: 1 not reached, 2 claimed, 3 claimable, 4 missed.
RECORD(EventReward, (Byte, state), (LIST(BoxItem), items))
// `changeGold` and `changeGems` are paid in place of an item already owned.
RECORD(Reward, (Int, id), (Byte, itemType), (Int, count), (Int, quality), (Int, changeGold), (Int, changeGems))
RECORD(Rewards, (Int, itemType), (Int, itemId), (Int, count))
RECORD(TurnTableReward, (Int, packageId), (Int, multiple))
RECORD(PveOverPlayerInfoWeaponInfo, (Int, id), (Int, num))
