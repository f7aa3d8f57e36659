// Endless pulses of scale and opacity.
// Nothing that runs uses them.
#pragma once

#include <vector>

#include "engine/Action.h"

struct PulseState {
    float scale = 1;
    float opacity = 255;
};

struct PulseStep {
    float time = 0; // seconds to reach the state
    PulseState state;
};

Action getSeqByStatesAndTime(const std::vector<PulseStep>& stateArray);
// A ring that grows, glows and fades every 3.3 s, starting anywhere in that cycle.
Action getRandomRoundAction();
