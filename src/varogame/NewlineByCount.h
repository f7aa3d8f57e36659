// Line breaking by counted characters, for speech bubbles and labels with `maxEms`.
#pragma once

#include <string>
#include <string_view>

// Adds line feeds so that no line holds more than `units`, a Chinese character counting 2 and any other 1.
// Words stay whole where they fit on a line.
std::string newlineByCount(std::string_view text, int units);
