// Numbered runs of frames, "effect_heal_1.png", "effect_heal_2.png" ..., which sprites play by the run's name. A run
// that isn't loaded isn't played.
#pragma once

#include <string_view>

#include "engine/Sprite.h"

// Plays the run once; takes no time if the run isn't loaded.
Action playRun(std::string_view name, float frameTime);
// Over and over, with a rest in between.
void loopRun(Sprite& sprite, std::string_view name, float frameTime, float rest = 0);
// A new sprite that loops the run.
std::shared_ptr<Sprite> createRun(std::string_view name, float frameTime, float rest = 0);
// Adds a sprite that plays the run once and removes itself. False if the run isn't loaded.
bool addBurst(Node& parent, std::string_view name, float frameTime, const Placement& placement);
