// Shows what the boxes and packages of the shop hold: a reward that comes before or after the answer to the purchase.
#pragma once

#include <vector>

struct GC_GET_REWARD;

namespace ShopGrants {

// Called when a purchase is sent: a reward that comes from now on may be its contents.
void Begin();
// Called when a box or a package was bought. Waits for the contents unless they have been shown.
void Expect();

// For a package with a super box: the box's contents, then the thing beside it.
std::vector<GC_GET_REWARD> Split(const GC_GET_REWARD& package);

} // namespace ShopGrants
