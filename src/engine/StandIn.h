// What is shown in place of a picture that the package lacks.
#pragma once

#include "engine/Pictures.h"

struct DrawState;

// A plain rounded box, as large as the name suggests: a button, a panel or an icon.
Frame makeStandIn(std::string_view name);
// Writes the name on a stand-in for an icon; buttons and panels get texts of their own.
void drawStandInName(std::string_view name, Size box, const DrawState& state);
