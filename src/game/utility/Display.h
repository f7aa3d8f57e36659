// Small services for screens: fitting texts, lists of sprite sheets, and the rings that point at a spot.
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/GameDefined.h"

namespace G_Utility {

// Scales the node down, on both axes, if it is wider than `width`.
void AutoScaleXLabel(Node& label, float width);
// Nothing when the text fits; else as much of its beginning as fits with "..." behind it.
std::optional<std::string> CheckStringWidth(std::string_view text, float fontSize, float width);

// Both ignore entries that aren't sheets. `progress` gets the percentage after each sheet.
void loadResources(std::span<const G_GameDefined::ResRef> list, const std::function<void(int percent)>& progress = {});
void releaseResources(std::span<const G_GameDefined::ResRef> list, const std::function<void()>& done = {});

// Up to three rings grow out of their center and fade, one after the other, forever.
void tipAniNodePlayAction1(const std::vector<Weak<Node>>& rings);
// The rings close in on their center once, then go back to growing.
void tipAniNodePlayAction2(const std::vector<Weak<Node>>& rings);

} // namespace G_Utility
