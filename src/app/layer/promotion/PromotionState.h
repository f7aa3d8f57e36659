// The `state` of an event and of its rows.
#pragma once

namespace PromotionState {
enum { NotDone, Claimable, Received, Owned };
}
