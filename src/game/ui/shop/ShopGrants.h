// What the boxes and packages of the shop hold: it comes after the purchase's answer, as a reward of its own.
#pragma once

#include <vector>

struct GC_GET_REWARD;

namespace ShopGrants {

// The next reward of that kind, a box or a package, belongs to the purchase.
void Expect(int itemType);

// A package with a super box gives that, and then the thing beside it.
std::vector<GC_GET_REWARD> Split(const GC_GET_REWARD& package);

} // namespace ShopGrants
