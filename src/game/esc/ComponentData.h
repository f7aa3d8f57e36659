// One entry of a `componentArray`: the description from which G_ComponentFactory makes a component. Each type reads
// a few of the fields.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/esc/ComponentTypes.h"

// One phase of uniform acceleration.
struct SpeedStage {
    std::optional<float> v; // starting speed; none: the current one
    float a = 0;
    float duration = 0; // seconds
};

// Bullets side by side.
struct LauncherLine {
    float space = 0;
    int lineCount = 0;
    float rad = 0; // added to the aim
};

// A component of the same entity that is switched on late.
struct LateStart {
    G_COMPONENT_TYPES type = G_COMPONENT_TYPES::NONE;
    float delay = 0;
    float temp = 0; // seconds waited
};

struct ComponentData {
    G_COMPONENT_TYPES type = G_COMPONENT_TYPES::NONE;
    int id = 0;
    int duration = 0; // updates
    std::optional<float> delay;
    int times = 0;
    float space = 0;
    float distance = 0;
    std::optional<float> range;
    std::optional<float> endRange;
    std::optional<int64_t> ignore;
    float left = 0;
    float right = 0;
    float rad = 0;
    float angle = 0; // degrees
    float r = 0;
    int number = 0;
    float start = 0;
    bool group = false;
    float offsetRad = 0;
    float radOffset = 0;
    int moveType = 0;
    int spreadCount = 1;
    float spreadAngle = 0; // degrees
    std::vector<LauncherLine> lineArray;
    // The file calls both of these `array`.
    std::vector<SpeedStage> stages;
    std::vector<LateStart> lateStarts;
};

using ComponentArray = std::vector<ComponentData>;
