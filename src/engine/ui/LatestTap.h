// The last tap that counted, on whatever answers taps through `Control::answerTap`.
#pragma once

#include "engine/Reach.h"

struct LatestTap {
    Input::Release release;
    double time = -1;
    bool hasAsked = false; // the server for something
};
