// The application's configuration constants. What differs from one build to the next is in Settings.h.
#pragma once

#include <string_view>

// 0 none, 1 some, 2 verbose. Unless it is 0, the lobby has the developers' screens (`developerRoutes`) and the matches
// their panels: `./play tools` and the pilot's `open tools` set it.
inline int DEBUG = 0;
// The debug menu of the first generation's scenes; needs a DEBUG other than 0 as well.
constexpr bool DEBUG_FPS = true;
// Periodic memory reports.
constexpr bool DEBUG_MEM = false;

// The design size in points. The height fills the screen; the visible width follows its aspect ratio.
constexpr float CONFIG_SCREEN_WIDTH = 1334;
constexpr float CONFIG_SCREEN_HEIGHT = 750;
constexpr std::string_view CONFIG_SCREEN_AUTOSCALE = "FIXED_HEIGHT";
