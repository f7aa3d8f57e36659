// The flash over a value that a level-up raises: the box glows, and arrows sweep through it. Placed by its center.
#pragma once

#include <array>

#include "engine/Node.h"

class NineSlice;

class GrowupEffect : public Node {
public:
    // Seconds to the full glow.
    static constexpr float GrowupFlash = 0.54f;

    // For a value box of this size.
    GrowupEffect(Size valueBox, Color tint);

    // Starts after `delay` and repeats forever. The pause `endDelay` after the first flash keeps effects in step.
    void RunFlashAction(float delay, float endDelay);

private:
    void RunArrowAction();

    std::shared_ptr<NineSlice> _bar;
    std::array<std::shared_ptr<Node>, 3> _arrows;
};
