// The last tap that counted, on whatever answers taps through `Control::answerTap`.
#pragma once

#include <string>

#include "engine/Reach.h"

struct LatestTap {
    Input::Release release;
    std::string name; // of its node, which may be gone
    int subject = 0;
    double time = -1;
    bool hasAsked = false; // the server for something
};
