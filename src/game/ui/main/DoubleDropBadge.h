// The badge for a time with more loot; a tap explains it.
#pragma once

#include <memory>

class UIButton;

std::shared_ptr<UIButton> createDoubleDropBadge();
// Opens the explanation at the badge.
void explainDoubleDrop(UIButton& badge);
