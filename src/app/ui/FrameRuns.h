// Numbered runs of frames, "effect_heal_1.png", "effect_heal_2.png" ..., which sprites play by the run's name. Of a run
// that isn't loaded nothing is played.
#pragma once

#include <string_view>

#include "engine/Sprite.h"

// Once; takes no time where there is nothing to play.
Action playRun(std::string_view name, float frameTime);
// Over and over, with a rest in between.
void loopRun(Sprite& sprite, std::string_view name, float frameTime, float rest = 0);
// A sprite of its own that does so.
std::shared_ptr<Sprite> createRun(std::string_view name, float frameTime, float rest = 0);
// Adds a sprite that plays it once and goes. False where there is nothing to play.
bool addBurst(Node& parent, std::string_view name, float frameTime, const Placement& placement);
