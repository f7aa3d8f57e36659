// What the boxes and packages of the shop hold: it comes as a reward of its own, after the purchase's answer or before.
#pragma once

#include <vector>

struct GC_GET_REWARD;

namespace ShopGrants {

// A purchase goes out: what comes from now on may be its contents.
void Begin();
// It was a box or a package. Waits for the contents unless they have been shown.
void Expect();

// A package with a super box gives that, and then the thing beside it.
std::vector<GC_GET_REWARD> Split(const GC_GET_REWARD& package);

} // namespace ShopGrants
