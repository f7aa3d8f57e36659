// A numbered run of frames, and the action that plays it on a sprite.
#pragma once

#include <string_view>
#include <vector>

#include "engine/Action.h"
#include "engine/Pictures.h"

struct Animation {
    std::vector<Frame> frames;
    float frameTime = 0.1f;

    // `pattern` is a frame's name with "%d" or "%02d" for the number, with or without the "#". Counts down if
    // `last` is below `first`.
    static Animation numbered(std::string_view pattern, int first, int last, float frameTime);
    float duration() const { return frameTime * static_cast<float>(frames.size()); }
};

// Animations shared by name, until the modules are reset.
namespace AnimationCache {
// The first call for a name decides its frames and their time.
const Animation& get(std::string_view name, std::string_view pattern, int first, int last, float frameTime);
const Animation* find(std::string_view name);
void remove(std::string_view name);
} // namespace AnimationCache

namespace Actions {
// Plays the run once and stays on its last frame. Only for sprites.
Action animate(Animation animation);
} // namespace Actions
