// Pieces that several of the newer dialogs share. Each goes onto a dialog's root, whose origin is the panel's center.
#pragma once

#include <memory>

#include "engine/Color.h"
#include "engine/Geometry.h"

class Node;
class Sprite;

namespace DialogParts {
inline constexpr float EffectFrameTime = 0.04f;

// "Tap to close" between two thin lines, near the lower edge of a panel of this size. The default suits a cream panel.
void AddTapToCloseHint(Node& root, Size panel, Color color = {112, 78, 52});
// A burst of light that plays once, after `delay`, and removes itself.
std::shared_ptr<Sprite> AddBurst(Node& root, float delay = 0);
} // namespace DialogParts
